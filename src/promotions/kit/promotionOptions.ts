import type { PromotionConfigOption } from '../../api/promotions/promotionActConfig';

/** What the forms offer where the service sends no choices of its own. */
export const IS_ACTIVED_OPTIONS: readonly PromotionConfigOption[] = [
  { title: '否', value: '0' },
  { title: '是', value: '1' },
];

export const TERMINAL_OPTIONS: readonly PromotionConfigOption[] = [
  { title: '全部', value: '0' },
  { title: 'APP', value: '1' },
];

export const PARTNER_OPTIONS: readonly PromotionConfigOption[] = [
  { title: '全部', value: '0' },
  { title: '平台新用户', value: '1' },
  { title: '平台老用户', value: '2' },
  { title: '店铺新用户', value: '3' },
];

/** Hours in which a group has to fill up. */
export const VALID_TIME_OPTIONS: readonly PromotionConfigOption[] = [
  { title: '24小时', value: '24' },
  { title: '48小时', value: '48' },
  { title: '72小时', value: '72' },
];

/** The first list that has entries. A choice without a value is sent by its place. */
export function offeredOptions(
  ...lists: (readonly PromotionConfigOption[] | undefined)[]
): readonly PromotionConfigOption[] {
  const offered = lists.find((list) => list && list.length > 0) ?? [];
  return offered.map(({ title, value }, index) => ({ title, value: value || String(index) }));
}

export const NOTHING_CHOSEN = '请选择';

/** How the chosen value is shown. What is not on offer does not count as chosen. */
export function pickerSelectedTitle(
  options: readonly PromotionConfigOption[],
  value: string,
): string {
  const chosen = options.find((option) => option.value === value.trim());
  return chosen?.title || NOTHING_CHOSEN;
}
