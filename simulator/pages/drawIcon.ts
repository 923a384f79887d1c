import { readFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import { escaped } from '../core/escaped';

/** A picture for a shop or a dish: one icon of the icon set, white in the middle of a colour, with words below it. */
export async function drawIcon(
  icon: string,
  colour: string,
  { width = 360, height = 360, words = '' } = {},
): Promise<Uint8Array<ArrayBuffer> | undefined> {
  const svg = await readIcon(icon).catch(() => undefined);
  if (!svg) return undefined;

  const strokes = svg.replace(/^[\s\S]*?<svg[^>]*>/, '').replace('</svg>', '');
  const { Resvg } = await import('@resvg/resvg-js');
  const scale = Math.min(width, height) / (words ? 60 : 44);
  const corner = `${width / 2 - 12 * scale} ${height * (words ? 0.36 : 0.5) - 12 * scale}`;
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">
    <rect width="100%" height="100%" fill="#${colour}"/>
    <g transform="translate(${corner}) scale(${scale})" fill="none" stroke="#fff" stroke-width="1.6" stroke-linecap="round" stroke-linejoin="round">${strokes}</g>
    <text x="50%" y="84%" text-anchor="middle" font-size="${height / 6}" font-weight="700" fill="#fff">${escaped(words)}</text>
  </svg>`;
  const font = { defaultFontFamily: 'Noto Sans CJK SC', loadSystemFonts: words !== '' };
  return new Uint8Array(new Resvg(picture, { font }).render().asPng());
}

async function readIcon(icon: string): Promise<string> {
  const project = createRequire(`${process.cwd()}/package.json`);
  return readFile(project.resolve(`lucide-static/icons/${icon}.svg`), 'utf8');
}
