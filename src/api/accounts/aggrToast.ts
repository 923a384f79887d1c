import type { ApiResult } from '../../net/answer';
import { PATHS } from '../../net/paths';
import { apiGet } from '../../net/requests';
import { readAnswer } from '../outcome';
import { asApiRecord } from '../values';

/** Whether the business terms are announced elsewhere: 1, unless the service says another number. */
export async function getAggrToast(): Promise<ApiResult<{ is_toast: number }>> {
  return readAnswer(await apiGet('user_merchant', PATHS.aggrtoast), (payload) => {
    const { is_toast } = asApiRecord(payload);
    return { is_toast: typeof is_toast === 'number' ? is_toast : 1 };
  });
}
