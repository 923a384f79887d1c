/*
 * Checks that the auto-meal switch comes out as text whether it came as a boolean, a word or a
 * number, and that missing fields become empty texts.
 */
import { normalizeDetailDineInInfoFromApi } from './autoMeal';

test.each([
  [
    { isAutoMeal: true, minutes: 15 },
    { is_auto_meal: '1', minutes: '15', notice: '' },
  ],
  [
    { is_auto_meal: 'false', notice: ' n ' },
    { is_auto_meal: '0', minutes: '', notice: ' n ' },
  ],
  [{ is_auto_meal: 2 }, { is_auto_meal: '2', minutes: '', notice: '' }],
])('the settings %j', (shop, info) => {
  expect(normalizeDetailDineInInfoFromApi(shop)).toEqual(info);
});
