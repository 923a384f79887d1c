import { type ApiResult, failure } from '../../net/answer';
import { resolveShopIdFromDecorate } from '../../net/currentShop';
import type { ServiceKey } from '../../net/domains';
import { PATHS } from '../../net/paths';
import { apiGetSignedPayloadInsertionOrder, type Fields } from '../../net/sender';
import { getToken } from '../../session/session';
import { percentEncode } from '../../util/percentEncode';
import { textOf } from '../../util/text';
import { readAnswer } from '../outcome';
import { given, listOf, recordReader, text } from '../read';
import { rowsOf } from '../values';

/** A package (权益包) with which the platform promotes a shop for some days. */
export type StorePromotionPackage = ReturnType<typeof readPackage>;

/** Part of what a package is, in words or in pictures. */
export type StorePromotionSection = ReturnType<typeof readSection>;

/** What a package puts out, and how much of it. */
export type PackageResource = ReturnType<typeof readPackageResource>;

export const readPackageResource = recordReader({
  name: (row) => text('name')(row) ?? '',
  value: (row) => text('value')(row) ?? '',
});

const readSection = recordReader({
  title: text('title'),
  sub_title: text('sub_title'),
  description: listOf(textOf, 'description'),
  list: listOf(textOf, 'list'),
});

const readPackage = recordReader({
  title: text('title'),
  type: text('type'),
  /** In yuan; it may carry its sign already. */
  price: text('price'),
  /** How many days one purchase covers. */
  day: given('day'),
  content: listOf(readSection, 'content'),
  source_list: listOf(readPackageResource, 'source_list'),
});

/** A package that this shop ordered. */
export type BenefitPurchaseRecord = ReturnType<typeof readPurchase>;

const readPurchase = recordReader({
  order_id: text('order_id'),
  benefit_name: text('benefit_name'),
  /** "0" unpaid, "1" paid, "2" cancelled, "3" refunded. */
  status: text('status'),
  price: text('price'),
  start_date: text('start_date'),
  end_date: text('end_date'),
  created_at: text('created_at'),
});

export async function storePromotion(): Promise<ApiResult<StorePromotionPackage[]>> {
  const answer = await ask('user_merchant', PATHS.storePromotion);
  return readAnswer(answer, (payload) => rowsOf(payload).map(readPackage));
}

/** The days on which a kind of package can be booked, by their dates. */
export function benefitSchoolTime({ type }: { type: unknown }): Promise<ApiResult> {
  return ask('user_merchant', PATHS.benefitTime, { type: trimmed(type) });
}

/** What a kind of package gives and costs on a range of days. */
export function benefitByType(range: {
  type: unknown;
  start_date: string;
  end_date: string;
}): Promise<ApiResult> {
  return ask('user_merchant', PATHS.benefitByType, {
    type: trimmed(range.type),
    start_date: trimmed(range.start_date),
    end_date: trimmed(range.end_date),
  });
}

export async function benefitPayRecord(
  page: { page_no?: number; page_size?: number } = {},
): Promise<ApiResult<BenefitPurchaseRecord[]>> {
  const { page_size = 20, page_no = 1 } = page;
  const answer = await ask('user_merchant', PATHS.benefitPayRecord, { page_size, page_no });
  return readAnswer(answer, (payload) => rowsOf(payload).map(readPurchase));
}

export async function benefitOrderDetail(
  orderId: unknown,
): Promise<ApiResult<BenefitPurchaseRecord>> {
  const answer = await ask('user_merchant', PATHS.benefitOrderDetail, {
    order_id: trimmed(orderId),
  });
  return readAnswer(answer, readPurchase);
}

/** An unpaid order: what it costs, how long it can be paid, and in which ways. */
export async function benefitOrderBeforePayment(orderId: unknown): Promise<ApiResult> {
  const id = trimmed(orderId);
  // The id is one part of the path. These would name a folder instead, however they are written.
  if (['', '.', '..'].includes(id)) return failure('订单号无效');
  return ask('order_oc', `${PATHS.benefitOrderBeforePayment}/${percentEncode(id)}`);
}

/** Begins to pay an order in one of its ways. */
export function benefitOrderPaid(payment: {
  order_id: unknown;
  payType: unknown;
}): Promise<ApiResult> {
  return ask('order_oc', PATHS.benefitOrderPaid, {
    order_id: trimmed(payment.order_id),
    payType: trimmed(payment.payType),
  });
}

/** These calls sign their fields in the order in which they stand here, the shop last. */
async function ask(service: ServiceKey, path: string, fields: Fields = {}): Promise<ApiResult> {
  const token = await getToken();
  if (!token) return failure('请先登录');
  const supplierId = trimmed(await resolveShopIdFromDecorate());
  return apiGetSignedPayloadInsertionOrder(service, path, {
    token,
    ...fields,
    ...(supplierId && { supplierId }),
  });
}

function trimmed(value: unknown): string {
  return textOf(value).trim();
}
