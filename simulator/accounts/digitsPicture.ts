import { crc32, deflateSync } from 'node:zlib';

/** Draws digits as a PNG, slanted and crossed by a line, as such pictures are. */
export function drawDigits(digits: string): Buffer {
  const width = digits.length * ADVANCE + MARGIN * 2;
  const pixels = Array.from({ length: HEIGHT }, () => Buffer.alloc(width, PAPER));

  [...digits].forEach((digit, position) => {
    const rows = GLYPHS[Number(digit)] ?? [];
    for (let y = 0; y < rows.length * SCALE; y++) {
      for (let x = 0; x < 3 * SCALE; x++) {
        const isInk = ((rows[Math.floor(y / SCALE)] ?? 0) >> (2 - Math.floor(x / SCALE))) & 1;
        const slant = Math.floor((position % 2 ? y : 5 * SCALE - y) / 5);
        const line = pixels[y + MARGIN + (position % 3) * 3];
        if (isInk && line) line[MARGIN + position * ADVANCE + x + slant] = INK;
      }
    }
  });
  for (let x = 0; x < width; x++) {
    const line = pixels[Math.round(HEIGHT / 2 + Math.sin(x / 14) * 9)];
    if (line) line[x] = SCRATCH;
  }
  return png(width, pixels);
}

const SCALE = 7;
const ADVANCE = 34;
const MARGIN = 8;
const HEIGHT = 5 * SCALE + MARGIN * 2 + 6;
const PAPER = 240;
const INK = 40;
const SCRATCH = 130;

/** Three bits a row, five rows a digit. */
const GLYPHS = [
  [7, 5, 5, 5, 7],
  [2, 6, 2, 2, 7],
  [7, 1, 7, 4, 7],
  [7, 1, 7, 1, 7],
  [5, 5, 7, 1, 1],
  [7, 4, 7, 1, 7],
  [7, 4, 7, 5, 7],
  [7, 1, 1, 2, 2],
  [7, 5, 7, 5, 7],
  [7, 5, 7, 1, 7],
];

function png(width: number, greyLines: Buffer[]): Buffer {
  const header = Buffer.alloc(13);
  header.writeUInt32BE(width, 0);
  header.writeUInt32BE(greyLines.length, 4);
  header[8] = 8;
  const unfiltered = greyLines.flatMap((line) => [Buffer.from([0]), line]);
  return Buffer.concat([
    Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'),
    chunk('IHDR', header),
    chunk('IDAT', deflateSync(Buffer.concat(unfiltered))),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}

function chunk(name: string, content: Buffer): Buffer {
  const body = Buffer.concat([Buffer.from(name, 'latin1'), content]);
  const frame = Buffer.alloc(8);
  frame.writeUInt32BE(content.length, 0);
  frame.writeUInt32BE(crc32(body), 4);
  return Buffer.concat([frame.subarray(0, 4), body, frame.subarray(4)]);
}
