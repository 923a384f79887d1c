import type { Place } from './places';

/** A piece of the map: its zoom, its column from the west and its row from the north. */
export interface Tile {
  z: number;
  x: number;
  y: number;
}

const SIZE = 256;
/** So far a name may reach into the next piece. */
const MARGIN = 160;

/** Plain streets on a plain ground, with the names of the places that can be found. */
export function drawTile(tile: Tile, places: readonly Place[]): string {
  const scale = 2 ** tile.z * SIZE;
  const left = (degrees: number) => ((degrees + 180) / 360) * scale - tile.x * SIZE;
  const top = (degrees: number) =>
    (0.5 - mercator(degrees) / (2 * Math.PI)) * scale - tile.y * SIZE;
  const west = (tile.x / 2 ** tile.z) * 360 - 180;
  const north = latitudeOf(Math.PI * (1 - (2 * tile.y) / 2 ** tile.z));
  const span = 360 / 2 ** tile.z;

  const streets = [
    { every: span / 3, width: 3, colour: '#ffffff' },
    { every: span * 1.5, width: 9, colour: '#fdf3d8' },
  ].flatMap(({ every, width, colour }) => [
    ...marks(west, span, every).map((at) => line(left(at), 0, left(at), SIZE, width, colour)),
    ...marks(north - span, span, every).map((at) => line(0, top(at), SIZE, top(at), width, colour)),
  ]);
  const names = places
    .map(({ name, latitude, longitude }) => ({
      name,
      x: left(longitude),
      y: top(latitude),
    }))
    .filter(({ x, y }) => [x, y].every((at) => at > -MARGIN && at < SIZE + MARGIN))
    .map(
      ({ name, x, y }) =>
        `<circle cx="${x}" cy="${y}" r="4" fill="#7a8699"/>` +
        `<text x="${x}" y="${y + 18}" text-anchor="middle" font-size="12" fill="#48505e">${name}</text>`,
    );
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${SIZE}" height="${SIZE}" font-family="sans-serif"><rect width="100%" height="100%" fill="#e9edf1"/>${streets.join('')}${names.join('')}</svg>`;
}

/** The multiples of a distance within a span: streets lie where they are, whichever piece shows them. */
function marks(from: number, span: number, every: number): number[] {
  const first = Math.floor(from / every);
  const count = Math.ceil(span / every) + 2;
  return Array.from({ length: count }, (_, index) => (first + index) * every);
}

function line(x1: number, y1: number, x2: number, y2: number, width: number, colour: string) {
  return `<path d="M${x1} ${y1}L${x2} ${y2}" stroke="${colour}" stroke-width="${width}"/>`;
}

function mercator(degrees: number): number {
  return Math.log(Math.tan(Math.PI / 4 + (degrees * Math.PI) / 360));
}

function latitudeOf(height: number): number {
  return (Math.atan(Math.sinh(height)) * 180) / Math.PI;
}
