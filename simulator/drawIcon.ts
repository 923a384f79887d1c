import { readFile } from 'node:fs/promises';
import { createRequire } from 'node:module';

/** A picture for a shop or a dish: one icon of the icon set, white on a colour. */
export async function drawIcon(
  icon: string,
  colour: string,
): Promise<Uint8Array<ArrayBuffer> | undefined> {
  const svg = await readIcon(icon).catch(() => undefined);
  if (!svg) return undefined;

  const strokes = svg.replace(/^[\s\S]*?<svg[^>]*>/, '').replace('</svg>', '');
  const { Resvg } = await import('@resvg/resvg-js');
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" width="360" height="360" viewBox="-10 -10 44 44">
    <rect x="-10" y="-10" width="44" height="44" fill="#${colour}"/>
    <g fill="none" stroke="#fff" stroke-width="1.6" stroke-linecap="round" stroke-linejoin="round">${strokes}</g>
  </svg>`;
  return new Uint8Array(new Resvg(picture).render().asPng());
}

async function readIcon(icon: string): Promise<string> {
  const project = createRequire(`${process.cwd()}/package.json`);
  return readFile(project.resolve(`lucide-static/icons/${icon}.svg`), 'utf8');
}
