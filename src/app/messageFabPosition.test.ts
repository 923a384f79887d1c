import { clampFab, messageFabBounds, snapMessageFab } from './messageFabPosition';

const PHONE = { width: 390, height: 844 };
const bounds = messageFabBounds(PHONE, { top: 24, bottom: 0 });

test('keeps clear of the header, the edges and the tab bar', () => {
  expect(clampFab({ x: 5, y: 10 }, bounds)).toEqual({ x: 14, y: 76 });
  expect(clampFab({ x: 999, y: 999 }, bounds)).toEqual({ x: 324, y: 844 - 70 - 52 - 14 });
  const tiny = messageFabBounds({ width: 40, height: 60 }, { top: 24, bottom: 0 });
  expect(clampFab({ x: 30, y: 0 }, tiny)).toEqual({ x: 14, y: 76 });
});

test.each([
  [168, bounds.minX],
  // Its centre stands exactly in the middle.
  [169, bounds.maxX],
])('released at %d it snaps to %d', (x, side) => {
  expect(snapMessageFab({ x, y: 300 }, bounds, PHONE.width)).toEqual({ x: side, y: 300 });
});
