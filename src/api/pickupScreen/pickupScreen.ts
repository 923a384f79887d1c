import type { ApiResult } from '../../net/answer';
import { forShop } from '../../net/currentShop';
import { PATHS } from '../../net/paths';
import { apiGet, apiPost } from '../../net/requests';
import { plainText } from '../../util/text';
import { type ActionResult, actionResult, readAnswer } from '../outcome';
import { recordReader, text } from '../read';
import { rowsOf } from '../values';

/** 0 being made, 1 ready, 2 taken; 3 takes a number off the screen. */
export type PickupScreenStatus = 0 | 1 | 2 | 3;

/** A number on the screen that tells customers when their meal is ready. */
export type PickupScreenEntry = ReturnType<typeof readEntry>;

const readEntry = recordReader({
  orderCode: text('orderCode'),
  /** "1": entered by hand. */
  type: text('type'),
});

export async function bigSList(
  status: PickupScreenStatus,
): Promise<ApiResult<PickupScreenEntry[]>> {
  const answer = await forShop((shopCode) =>
    apiGet('order_oc', PATHS.bigSList, { shopCode, status }),
  );
  return readAnswer(answer, (payload) => rowsOf(payload).map(readEntry));
}

export async function bigSEdit(
  shortCode: string,
  status: PickupScreenStatus,
): Promise<ActionResult> {
  return actionResult(
    await forShop((shopCode) =>
      apiPost('order_oc', PATHS.bigSEdit, { shopCode, status, shortCode }),
    ),
  );
}

export async function bigSAdd(shortCode: string, printShortNum: 0 | 1): Promise<ActionResult> {
  return actionResult(
    await forShop((shopId) =>
      apiPost('order_oc', PATHS.bigSAdd, { shopId, shortCode, printShortNum }),
    ),
  );
}

export async function bigSPrint(shortCode: string): Promise<ActionResult> {
  return actionResult(
    await forShop((shopCode) => apiPost('order_oc', PATHS.bigSPrint, { shopCode, shortCode })),
  );
}

/** The next number that is free. No screen asks for it: the merchant types the number of the order. */
export async function bigSNextShortCode(): Promise<ApiResult<{ shortCode?: string }>> {
  const answer = await forShop((shopId) => apiGet('order_oc', PATHS.bigSShort, { shopId }));
  return readAnswer(answer, (payload) => ({ shortCode: plainText(payload) }));
}
