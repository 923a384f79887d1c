import { PATHS } from '../../net/paths';
import { apiPostNoAuth } from '../../net/sender';
import { isBlank } from '../../util/text';
import { type ActionResult, actionResult } from '../outcome';
import { isApiRecord } from '../values';
import type { FulfilmentModes } from './decorateInfo';

/**
 * Saves a page of the shop's decoration; what is left out or blank stays as it was. Only the notice may be
 * emptied.
 */
export async function postMerchantSettleDecorateSave({
  mp,
  announcement,
  ...fields
}: { mp: string; announcement?: string } & Record<string, unknown>): Promise<ActionResult> {
  const notice = announcement === undefined ? {} : { announcement };
  const body = { mp: mp.trim(), ...notice, ...compactDecorateOptional(fields) };
  return actionResult(await apiPostNoAuth('user_merchant', PATHS.settleDecorateSave, body));
}

/** Without the fields that say nothing; lists go through as they are. */
export function compactDecorateOptional(fields: Record<string, unknown>): Record<string, unknown> {
  const compacted = Object.entries(fields).map(([name, value]) => {
    if (typeof value === 'string') return [name, isBlank(value) ? undefined : value];
    if (!isApiRecord(value)) return [name, value ?? undefined];
    const inner = compactDecorateOptional(value);
    return [name, Object.keys(inner).length > 0 ? inner : undefined];
  });
  return Object.fromEntries(compacted.filter(([, value]) => value !== undefined));
}

/** "111": delivery, pick-up and dine-in, each offered or not. */
export function buildDecorateIsSelfTakeNew({ delivery, pickUp, dineIn }: FulfilmentModes): string {
  return [delivery, pickUp, dineIn].map(Number).join('');
}

/** The kinds of pictures in which customers look around a shop. */
export const SHOP_IMAGE_CATEGORIES = [
  { title: '门面', image_type: 1 },
  { title: '大堂', image_type: 2 },
  { title: '内部环境', image_type: 3 },
  { title: '其他', image_type: 4 },
] as const;

/** Every category is sent: one without pictures loses those that it had. */
export function buildShopDecorateShopImagesFromCategories(lists: readonly (readonly string[])[]) {
  return SHOP_IMAGE_CATEGORIES.map((category, position) => ({
    ...category,
    images: (lists[position] ?? []).map((image_url, index) => ({ image_url, sort: index + 1 })),
  }));
}
