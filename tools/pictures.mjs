/** Draws every named picture and the module that imports them, into src/assets/generated. */
import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { Resvg } from '@resvg/resvg-js';
import { COLOURS, PICTURES } from './pictureTable.mjs';

const require = createRequire(import.meta.url);
const folder = new URL('../src/assets/generated/', import.meta.url);
const launcherFolder = new URL('android/mipmap-xxxhdpi/', folder);
const source = ['pictures.mjs', 'pictureTable.mjs']
  .map((file) => readFileSync(new URL(file, import.meta.url), 'utf8'))
  .join('');

function isUpToDate() {
  const stamp = new URL('source.txt', folder);
  return existsSync(stamp) && readFileSync(stamp, 'utf8') === source;
}

function draw() {
  // An icon that does not exist stops it here, before the earlier pictures are gone.
  const drawn = PICTURES.map((picture) => new Resvg(svgOf(picture)).render().asPng());
  mkdirSync(folder, { recursive: true });
  const earlier = readdirSync(folder).filter((file) => file.endsWith('.png'));
  // Another command may be drawing them, too.
  for (const file of earlier) rmSync(new URL(file, folder), { force: true });
  for (const [index, png] of drawn.entries()) writeFileSync(new URL(fileOf(index), folder), png);
  mkdirSync(launcherFolder, { recursive: true });
  for (const [name, corner] of Object.entries(LAUNCHER_CORNERS)) {
    const png = new Resvg(launcher(corner)).render().asPng();
    writeFileSync(new URL(`${name}.png`, launcherFolder), png);
  }
  const imports = PICTURES.map((_, index) => `import p${index} from './${fileOf(index)}';`);
  const entries = PICTURES.map(({ name }, index) => `  ${JSON.stringify(name)}: p${index},`);
  writeFileSync(
    new URL('pictures.ts', folder),
    `${imports.join('\n')}\n\nexport const pictures = {\n${entries.join('\n')}\n};\n`,
  );
  writeFileSync(new URL('source.txt', folder), source);
}

/** Names hold blanks, dots and names that differ in nothing but case: the files are numbered. */
function fileOf(index) {
  return `picture${index}.png`;
}

function svgOf({ name, icon, colour, setting }) {
  if (setting === 'scene') return SCENES[name](icon);
  if (setting === 'sample') return canvas(240, 240, placed(icon, colour, 0, 0, 240));
  if (setting in PROMOTION_DRAWINGS) return PROMOTION_DRAWINGS[setting](icon, colour);
  const ground = {
    plain: '',
    solid: '',
    disc: `<circle cx="48" cy="48" r="46" fill="${colour}"/>`,
    tile: `<rect width="96" height="96" rx="24" fill="${colour}" fill-opacity="0.12"/>`,
  }[setting];
  const size = ground ? 56 : 88;
  const stroke = setting === 'disc' ? COLOURS.white : colour;
  const drawn = placed(icon, stroke, (96 - size) / 2, (96 - size) / 2, size);
  const shape = setting === 'solid' ? drawn.replace('fill="none"', `fill="${stroke}"`) : drawn;
  return canvas(96, 96, ground + shape);
}

/** The app's icon on the phone. Newer phones cut a shape of their own out of the one without corners. */
const LAUNCHER_CORNERS = { launcher: 90, launcher_front: 0 };

function launcher(corner) {
  return canvas(
    432,
    432,
    `<rect width="432" height="432" rx="${corner}" fill="${COLOURS.blue}"/>` +
      placed('store', COLOURS.white, 121, 121, 190),
  );
}

const SCENES = {
  qiv_delivery_icon: (icon) =>
    canvas(
      153,
      153,
      gradient('#4F95FF', '#1E5FD9') +
        `<circle cx="76.5" cy="76.5" r="76.5" fill="url(#g)"/>${placed(icon, COLOURS.white, 45, 22, 63)}`,
    ),
  icon_jiajiagou_empty: emptyScene,
  empty_message_list: emptyScene,
  empty_order_list: emptyScene,
  mineshop_sale_backImageView: banner,
  mineshop_topImage: () => canvas(45, 24, '<path d="M0 24 22.5 0 45 24z" fill="#FFF"/>'),
  signBgImage: banner,
  orderList_BgImageView: banner,
  icon_zsd_up_bg: banner,
};

const PROMOTION_DRAWINGS = {
  banner: (icon, colour) =>
    canvas(
      1125,
      576,
      `<rect width="1125" height="576" fill="${colour}"/>` +
        '<g fill="#FFF" fill-opacity="0.12"><circle cx="900" cy="180" r="300"/><circle cx="150" cy="560" r="220"/></g>' +
        placed(icon, COLOURS.white, 420, 145, 285),
    ),
  list: (icon, colour) =>
    screen(
      [60, 130, 200]
        .map((y) => box(86, y, 128, 56, '#F1F4F8') + box(94, y + 8, 40, 40, '#DDE3EB'))
        .join('') + mark(icon, colour, 142, 136, 64, 44),
    ),
  shop: (icon, colour) =>
    screen(
      box(76, 40, 148, 60, '#DDE3EB') +
        mark(icon, colour, 86, 110, 128, 44) +
        [170, 216].map((y) => box(86, y, 128, 36, '#F1F4F8')).join(''),
    ),
  popup: (icon, colour) =>
    screen(
      box(76, 40, 148, 220, '#C3CAD4') +
        box(92, 92, 116, 116, COLOURS.white) +
        mark(icon, colour, 102, 102, 96, 60) +
        box(118, 176, 64, 18, colour),
    ),
  step: (icon, colour) =>
    canvas(
      1065,
      480,
      '<rect width="1065" height="480" rx="36" fill="#F1F5FB"/>' +
        box(60, 60, 945, 360, COLOURS.white) +
        `<circle cx="240" cy="240" r="110" fill="${colour}" fill-opacity="0.12"/>` +
        placed(icon, colour, 180, 180, 120) +
        [120, 210, 300]
          .map((y) => box(430, y, 150, 48, '#DDE3EB') + box(610, y, 330, 48, '#F1F4F8'))
          .join(''),
    ),
};

/** A phone in the hand of a customer. */
function screen(content) {
  return canvas(
    300,
    300,
    '<rect width="300" height="300" rx="24" fill="#F1F5FB"/>' +
      '<rect x="66" y="18" width="168" height="264" rx="22" fill="#1F2733"/>' +
      box(74, 26, 152, 248, COLOURS.white) +
      content,
  );
}

/** What the picture is about. */
function mark(icon, colour, x, y, width, height) {
  return (
    box(x, y, width, height, colour) +
    placed(icon, COLOURS.white, x + (width - height + 12) / 2, y + 6, height - 12)
  );
}

function box(x, y, width, height, colour) {
  return `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="10" fill="${colour}"/>`;
}

/** A quiet drawing for "nothing here". */
function emptyScene(icon) {
  return canvas(
    330,
    330,
    gradient('#E3EDFF', '#F7FAFF') +
      '<rect x="15" y="45" width="300" height="240" rx="60" fill="url(#g)"/>' +
      placed(icon, '#A9C5F7', 105, 105, 120),
  );
}

/** A wide blue ground with its icon faintly at the right. */
function banner(icon) {
  return canvas(
    1125,
    450,
    gradient('#4F92FF', '#2B7CFF') +
      '<rect width="1125" height="450" fill="url(#g)"/>' +
      `<g opacity="0.16">${placed(icon, COLOURS.white, 760, 75, 300)}</g>`,
  );
}

function canvas(width, height, content) {
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">${content}</svg>`;
}

function gradient(from, to) {
  return `<defs><linearGradient id="g" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient></defs>`;
}

function placed(icon, colour, x, y, size) {
  const shapes = readFileSync(require.resolve(`lucide-static/icons/${icon}.svg`), 'utf8')
    .replace(/^[\s\S]*?<svg[^>]*>/, '')
    .replace('</svg>', '');
  return `<g transform="translate(${x} ${y}) scale(${size / 24})" fill="none" stroke="${colour}" stroke-width="2" stroke-linecap="round" stroke-linejoin="round">${shapes}</g>`;
}

if (!isUpToDate()) draw();
