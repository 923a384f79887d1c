/**
 * Where a row would stand that was dragged so far up or down: it takes the place of every row that
 * it covers by half. `heights` are those of all rows, in their order.
 */
export function placeAfterDrag(heights: readonly number[], from: number, distance: number): number {
  const step = distance < 0 ? -1 : 1;
  let left = Math.abs(distance);
  let place = from;
  for (;;) {
    const height = heights[place + step];
    const isHalf = height !== undefined && left * 2 === height;
    if (height === undefined || left * 2 < height || (isHalf && step < 0)) return place;
    left -= height;
    place += step;
  }
}

/** The rows with one of them at another place. */
export function moveRow<Row>(rows: readonly Row[], from: number, to: number): Row[] {
  const moved = [...rows];
  moved.splice(to, 0, ...moved.splice(from, 1));
  return moved;
}

/** The rows in the order of these keys. One that came since stands last. */
export function inOrder<Row>(
  rows: readonly Row[],
  keys: readonly string[],
  keyOf: (row: Row) => string,
): Row[] {
  const places = new Map(keys.map((key, index) => [key, index]));
  const placeOf = (row: Row) => places.get(keyOf(row)) ?? places.size;
  return [...rows].sort((one, other) => placeOf(one) - placeOf(other));
}
