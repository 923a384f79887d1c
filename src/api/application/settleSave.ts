import type { ApiResult } from '../../net/answer';
import { PATHS } from '../../net/paths';
import { apiPostNoAuth, type Fields } from '../../net/sender';
import { apiCoalesce, isApiRecord } from '../values';

/** Saves one page of an application. With the mobile alone it only says that the applicant goes on. */
export function postMerchantSettleSave({
  mp,
  ...fields
}: Fields & { mp: string }): Promise<ApiResult> {
  return apiPostNoAuth('user_merchant', PATHS.settleSave, { mp: mp.trim(), ...fields });
}

const ID_KEYS = [
  ...['id', 'settle_id', 'settleId', 'apply_id', 'applyId'],
  ...['application_id', 'applicationId'],
];

/** The number of an application, which the review asks for. It may stand inside the answer. */
export function parseSettleApplicationIdFromPayload(payload: unknown): number | null {
  const id = asApplicationId(payload);
  if (id !== null || !isApiRecord(payload)) return id;
  const own = ID_KEYS.map((key) => asApplicationId(payload[key])).find((each) => each !== null);
  const { data, bean, settleInfo, settle_info } = payload;
  return (
    own ?? parseSettleApplicationIdFromPayload(apiCoalesce(data, bean, settleInfo, settle_info))
  );
}

function asApplicationId(value: unknown): number | null {
  const isDigits = typeof value === 'string' && /^\s*\d+\s*$/.test(value);
  const number = isDigits || typeof value === 'number' ? Math.floor(Number(value)) : 0;
  return Number.isFinite(number) && number > 0 ? number : null;
}
