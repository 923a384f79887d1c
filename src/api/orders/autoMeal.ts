import type { ApiResult } from '../../net/answer';
import { forShop } from '../../net/currentShop';
import { PATHS } from '../../net/paths';
import { apiPost } from '../../net/requests';
import { type ActionResult, actionResult, readRecord } from '../outcome';
import { either, readBy, recordReader, text } from '../read';
import { strFromApi } from '../values';

/** How a shop makes dine-in meals ready by itself after some minutes. */
export type DineInAutoMealInfo = ReturnType<typeof normalizeDetailDineInInfoFromApi>;

const noText = () => '';

export const normalizeDetailDineInInfoFromApi = recordReader({
  is_auto_meal: either(readBy(onOff, 'is_auto_meal'), noText),
  minutes: either(text('minutes'), noText),
  notice: either(text('notice'), noText),
});

/** "1" on, "0" off; what is neither stays as it came. */
function onOff(value: unknown): string | undefined {
  if (value === true || value === 'true') return '1';
  return value === false || value === 'false' ? '0' : strFromApi(value);
}

/** No screen has these settings: the platform's staff change them for a shop. */
export async function detailDineInInfo(): Promise<ApiResult<DineInAutoMealInfo>> {
  const answer = await forShop((shop_id) =>
    apiPost('user_merchant', PATHS.detailDineInInfo, { shop_id }),
  );
  return readRecord(answer, normalizeDetailDineInInfoFromApi);
}

export async function automealModify(
  is_auto_meal: '0' | '1',
  minutes: string,
): Promise<ActionResult> {
  return actionResult(
    await forShop((shop_id) =>
      apiPost('user_merchant', PATHS.automealModifyUrl, { shop_id, is_auto_meal, minutes }),
    ),
  );
}
