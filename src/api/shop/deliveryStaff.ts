/*
 * Lists, adds and changes the people who deliver for a shop. Each call goes through `forShop`,
 * which supplies the shop id that is sent along, so callers never pass one. Listing turns the rows
 * of the answer into entries, adding reports just the outcome, and changing also hands back a
 * sentence to show.
 */
import type { ApiResult } from '../../net/answer';
import { forShop } from '../../net/currentShop';
import { PATHS } from '../../net/paths';
import { apiGet, apiPost } from '../../net/requests';
import { type ActionResult, actionResult, readAnswer } from '../outcome';
import { filledText, id, recordReader, text } from '../read';
import { asApiRecord, rowsOf } from '../values';

/** Somebody who delivers for one shop. */
export type DeliveryStaff = ReturnType<typeof readStaff>;

const readStaff = recordReader({
  deliveryId: text(id('deliveryId')),
  deliveryName: text('deliveryName'),
  deliveryTel: text('deliveryTel'),
  deliveryFee: text('deliveryFee'),
  /** "1": paid by the hour, anything else for each order. */
  calculateType: filledText('calculateType', 'settleType'),
  cooperationStatus: filledText('cooperationStatus'),
});

/** What a shop sets for somebody who delivers for it. */
export interface DeliveryStaffPayload {
  deliveryTel: string;
  deliveryFee: string;
  deliveryName: string;
  calculateType: '0' | '1';
}

export async function deliveryList(): Promise<ApiResult<DeliveryStaff[]>> {
  const answer = await forShop((shopId) => apiGet('transport', PATHS.deliveryList, { shopId }));
  return readAnswer(answer, (payload) => rowsOf(payload).map(readStaff));
}

export async function deliveryAdd(staff: DeliveryStaffPayload): Promise<ActionResult> {
  return actionResult(
    await forShop((shopId) => apiPost('transport', PATHS.deliveryAdd, { shopId, ...staff })),
  );
}

/** Answers when the change takes effect, in the service's words. */
export async function deliveryModify(
  staff: DeliveryStaffPayload & { cooperationStatus: string; deliveryId: string },
): Promise<ApiResult<string>> {
  // `staff` carries the `deliveryId`, which tells the service whose entry changes; adding sends
  // none.
  const answer = await forShop((shopId) =>
    apiPost('transport', PATHS.deliveryModify, { shopId, ...staff }),
  );
  // Without a note in the answer, a fixed text stands in: the change holds from midnight of the
  // next day.
  return readAnswer(
    answer,
    (payload) => changeNote(asApiRecord(payload)) ?? '修改成功，修改将于次日0点生效',
  );
}

/**
 * May stand below `deliveryModify`, since it is read there only once an answer has come.
 */
const changeNote = filledText('calculateChangeDesc');
