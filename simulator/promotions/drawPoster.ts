/*
 * Turns a poster's texts, colours and picture address into PNG bytes by composing an SVG string
 * and rasterising it. The picture is resolved first, since posterSvg is synchronous and needs it
 * ready as a data URI to embed. Each text from the caller is shortened by letters and then escaped
 * on its way into the markup.
 */
import { escaped } from '../core/escaped';
import { drawIcon } from '../pages/drawIcon';

export interface Poster {
  shopName: string;
  title: string;
  price?: string;
  badge: string;
  /** What the merchant says about it. */
  text: string;
  /** A picture that the page host draws, by its address. */
  picture?: string;
  /** From the top to the foot. */
  colours: readonly [string, string];
}

/** Draws a poster as a PNG, 512 wide and 909 high. */
export async function drawPoster(poster: Poster): Promise<Uint8Array<ArrayBuffer>> {
  // The renderer is loaded on the first poster drawn, not when the module is imported.
  const { Resvg } = await import('@resvg/resvg-js');
  const svg = posterSvg(poster, await pictureIn(poster.picture));
  // The SVG names no font family, so its texts all fall back to this one.
  const font = { defaultFontFamily: 'Noto Sans CJK SC' };
  return new Uint8Array(new Resvg(svg, { font }).render().asPng());
}

function posterSvg(poster: Poster, picture: string): string {
  const { shopName, title, price, badge, text, colours } = poster;
  // About as long, each of them: no letter stands alone on the last.
  const words = cut(text, 42);
  // Spreads the letters evenly: 30 letters need ceil(30 / 14) = 3 lines, so each takes 10 instead
  // of 14, 14 and 2. At most 42 letters give three lines, at y 770, 812 and 854, above the foot at
  // 884. An empty text makes this NaN, which linesOf never uses.
  const lines = linesOf(words, Math.ceil(words.length / Math.ceil(words.length / 14)));
  // Up to 11 letters keep font size 34; 16 letters shrink to 390 / 16, about 24, to stay within
  // the white card.
  const name = cut(title, 16);
  // Texts are cut before they are escaped; the other way round, a cut could split an entity and
  // break the markup.
  return `<svg xmlns="http://www.w3.org/2000/svg" width="512" height="909" text-anchor="middle">
    <defs>
      <linearGradient id="ground" x2="0" y2="1">
        <stop stop-color="${colours[0]}"/><stop offset="1" stop-color="${colours[1]}"/>
      </linearGradient>
      <clipPath id="frame"><rect x="76" y="178" width="360" height="360" rx="20"/></clipPath>
    </defs>
    <rect width="512" height="909" fill="url(#ground)"/>
    <text x="256" y="78" font-size="26" fill="#fff">${escaped(cut(shopName, 17))}</text>
    <rect x="176" y="104" width="160" height="44" rx="22" fill="#fff" fill-opacity="0.22"/>
    <text x="256" y="135" font-size="24" fill="#fff">${escaped(cut(badge, 6))}</text>
    <rect x="48" y="166" width="416" height="548" rx="28" fill="#fff"/>
    <image x="76" y="178" width="360" height="360" clip-path="url(#frame)" href="${picture}"/>
    <text x="256" y="602" font-size="${Math.min(34, 390 / name.length)}" font-weight="700" fill="#1f2733">${escaped(name)}</text>
    <text x="256" y="672" font-size="46" font-weight="700" fill="${colours[1]}">${escaped(price ? `￥${price}` : '欢迎进店')}</text>
    ${lines.map((line, index) => `<text x="256" y="${770 + index * 42}" font-size="30" font-weight="700" fill="#fff">${escaped(line)}</text>`).join('')}
    <text x="256" y="884" font-size="18" fill="#fff" fill-opacity="0.8">微信搜索店名，进店下单</text>
  </svg>`;
}

async function pictureIn(address = ''): Promise<string> {
  // The address is not fetched: its last part names an icon and a colour, so "/noodle-ff8a5c.png"
  // gives "noodle" and "ff8a5c". A missing or different address falls back to the grey store.
  const [, icon = 'store', colour = '868e96'] =
    /\/([a-z0-9-]+)-([0-9a-f]{6})\.png/.exec(address) ?? [];
  // An icon that cannot be drawn becomes an empty picture instead of an error.
  const png = (await drawIcon(icon, colour)) ?? new Uint8Array();
  return `data:image/png;base64,${Buffer.from(png).toString('base64')}`;
}

/**
 * Each step takes length letters and recurs on the rest, so length must be at least 1 for a text
 * that is not empty, or the recursion would not end.
 */
function linesOf(text: string, length: number): string[] {
  const letters = [...text];
  return letters.length
    ? [letters.slice(0, length).join(''), ...linesOf(letters.slice(length).join(''), length)]
    : [];
}

/**
 * Spreading counts whole characters, so a surrogate pair is never split. The ellipsis counts
 * towards the length: 17 letters cut to 16 keep 15.
 */
function cut(text: string, length: number): string {
  const letters = [...text];
  return letters.length > length ? `${letters.slice(0, length - 1).join('')}…` : text;
}
