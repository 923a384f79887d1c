import { formatCoordString3, parseLngLatText } from './mapPoint';

test.each([
  ['121.474,31.230', { longitude: 121.474, latitude: 31.23 }],
  ['121.474,,31.230', { longitude: 121.474, latitude: 31.23 }],
  [' 114.40521 , 30.51263 ', { longitude: 114.405, latitude: 30.513 }],
  // Given the other way round.
  ['31.230,121.474', { longitude: 121.474, latitude: 31.23 }],
  ['10.000,10.000', undefined],
  ['121.474', undefined],
  ['121.474,31.230,5', undefined],
  ['东,西', undefined],
  ['', undefined],
])('the text %j names the point %j', (text, point) => {
  expect(parseLngLatText(text)).toEqual(point);
});

test('a point is written with three decimals', () => {
  expect(['31.2', '121.47371', '0.0005'].map(Number).map(formatCoordString3)).toEqual([
    '31.200',
    '121.474',
    '0.001',
  ]);
});
