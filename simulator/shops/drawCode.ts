import { escaped } from '../core/escaped';

/** A code that any phone can scan, with a line of text below it: a PNG, 600 wide and high. */
export async function drawCode(address: string, caption: string): Promise<Uint8Array<ArrayBuffer>> {
  const [{ renderSVG }, { Resvg }] = await Promise.all([import('uqr'), import('@resvg/resvg-js')]);
  const code = renderSVG(address, { ecc: 'M', border: 4 }).replace(
    '<svg',
    '<svg x="40" width="520" height="520"',
  );
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" width="600" height="600">
    <rect width="100%" height="100%" fill="#fff"/>
    ${code}
    <text x="300" y="562" text-anchor="middle" font-size="40" font-weight="700" fill="#1f2733">${escaped(caption)}</text>
  </svg>`;
  const font = { defaultFontFamily: 'Noto Sans CJK SC' };
  return new Uint8Array(new Resvg(picture, { font }).render().asPng());
}
