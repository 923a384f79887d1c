import type { ApiFailure } from '../../net/answer';
import { PATHS } from '../../net/paths';
import { apiGet } from '../../net/requests';
import { asApiRecord } from '../values';

/** Whether the platform hides the packages that a shop can buy. */
export async function getShopExtendConfig(): Promise<
  { success: true; isHide: boolean } | ApiFailure
> {
  const answer = await apiGet('user_merchant', PATHS.categoryInfo, { config_key: 'shop_extend' });
  if (!answer.success) return answer;
  return { success: true, isHide: asApiRecord(answer.data).is_hide === 'true' };
}
