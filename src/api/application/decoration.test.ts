import { buildShopDecorateShopImagesFromCategories, compactDecorateOptional } from './decoration';

test('what says nothing is not sent, so that it stays as it was', () => {
  const fields = {
    ...{ blank: ' ', none: null, empty: {}, nothing: { within: [{}].at(1) } },
    ...{ zero: 0, no: false, list: [], text: ' 面 ' },
  };
  expect(compactDecorateOptional(fields)).toEqual({ zero: 0, no: false, list: [], text: ' 面 ' });
});

test('a category without pictures is sent empty', () => {
  const groups = buildShopDecorateShopImagesFromCategories([[], ['a', 'b']]);
  expect(groups.map(({ image_type, images }) => [image_type, images])).toEqual([
    [1, []],
    [
      2,
      [
        { image_url: 'a', sort: 1 },
        { image_url: 'b', sort: 2 },
      ],
    ],
    [3, []],
    [4, []],
  ]);
});
