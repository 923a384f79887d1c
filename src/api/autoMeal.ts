import { type ApiRecord, recordReader, strFromApi } from './read';

/** How a shop makes dine-in meals ready by itself after some minutes. */
export type DineInAutoMealInfo = ReturnType<typeof normalizeDetailDineInInfoFromApi>;

export const normalizeDetailDineInInfoFromApi = recordReader({
  is_auto_meal: (shop: ApiRecord) => onOff(strFromApi(shop.is_auto_meal, shop.isAutoMeal) ?? ''),
  minutes: (shop: ApiRecord) => strFromApi(shop.minutes) ?? '',
  notice: (shop: ApiRecord) => strFromApi(shop.notice) ?? '',
});

/** "1" on, "0" off; what is neither stays as it came. */
function onOff(value: string): string {
  if (value === 'true') return '1';
  return value === 'false' ? '0' : value;
}
