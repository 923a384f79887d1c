import { moveRow, placeAfterDrag } from './placeAfterDrag';
import { buildGoodsReorderRequest, buildTagReorderRequest } from './reorderRequest';

test.each([
  [1, 27, 1],
  [1, 28, 2],
  [1, -28, 1],
  [1, -29, 0],
  [0, 84, 2],
  [1, 9999, 3],
  [2, -9999, 0],
])('row %i dragged by %i points comes to place %i', (from, distance, place) => {
  expect(placeAfterDrag([56, 56, 56, 56], from, distance)).toBe(place);
});

test('a tall row is passed where half of it is covered', () => {
  const heights = [100, 200, 100];
  expect(placeAfterDrag(heights, 0, 99)).toBe(0);
  expect(placeAfterDrag(heights, 0, 100)).toBe(1);
  expect(placeAfterDrag(heights, 0, 250)).toBe(2);
});

test('a moved row stands between its new neighbours', () => {
  expect(moveRow([1, 2, 3, 4], 3, 1)).toEqual([1, 4, 2, 3]);
});

const LONG = '1800000000000000017';

test.each([
  [['11', '22', '33', '44'], 3, 1, { tagCode: '44', preTagCode: '11', nextTagCode: '22' }],
  [['11', '22', '33', '44'], 1, 0, { tagCode: '22', nextTagCode: '11' }],
  [['11', '22', '33', '44'], 0, 3, { tagCode: '11', preTagCode: '44' }],
  [['11', LONG], 1, 0, { tagCode: LONG, nextTagCode: '11' }],
  // A row without a code can't be named: the nearest that has one is.
  [['11', '0', undefined, '44'], 0, 2, { tagCode: '11', nextTagCode: '44' }],
  [['0', '22'], 0, 1, undefined],
  [['11', '22'], 1, 1, undefined],
  [['11', '22'], 0, 2, undefined],
  [['11'], 0, 0, undefined],
])('of %j, row %i moves to place %i', (codes, from, to, request) => {
  expect(buildTagReorderRequest(codes, from, to)).toEqual(request);
});

test('the request for a dish has names of its own', () => {
  const request = { gdCode: LONG, preGdCode: '1', nextGdCode: '2' };
  expect(buildGoodsReorderRequest([LONG, '1', '2'], 0, 1)).toEqual(request);
});
