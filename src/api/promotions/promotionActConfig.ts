import type { ApiResult } from '../../net/answer';
import { forShop } from '../../net/currentShop';
import { PATHS } from '../../net/paths';
import { apiGet } from '../../net/requests';
import { readAnswer } from '../outcome';
import { listOf, recordReader, text } from '../read';
import { type ApiRecord, asApiRecord } from '../values';

export interface PromotionConfigOption {
  title: string;
  value: string;
}

/** What the forms offer to choose from, and what they say about it. */
export type PromotionActConfig = ReturnType<typeof normalizePromotionActConfigFromApi>;

export const normalizePromotionActConfigFromApi = recordReader({
  promotion_description: text('promotion_description'),
  promotion_rule: text('promotion_rule'),
  terminal_list: options('terminal_list'),
  partner_list: options('partner_list'),
  coupon_partner_list: options('coupon_partner_list', 'for_user_list'),
  is_actived_list: options('is_actived_list'),
  valid_time: options('valid_time'),
  coupon_valid_time: options('coupon_valid_time'),
  valid_time_help: text('valid_time_help'),
});

function options(...names: string[]) {
  const read = listOf(readOption, ...names);
  return (config: ApiRecord) => read(config) ?? [];
}

function readOption(option: unknown): PromotionConfigOption {
  const row = asApiRecord(option);
  const value = text('value', 'key', 'id')(row) ?? '';
  return { title: text('title', 'name', 'label', 'text')(row) ?? value, value };
}

export async function shopPromotionActConfig(): Promise<ApiResult<PromotionActConfig>> {
  const answer = await forShop((shop_id) =>
    apiGet('promotion_base', PATHS.urlActConfig, { shop_id }),
  );
  return readAnswer(answer, normalizePromotionActConfigFromApi);
}
