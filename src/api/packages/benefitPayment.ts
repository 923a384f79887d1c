import { DOMAINS } from '../../net/domains';
import { textOf } from '../../util/text';
import { type Field, listOf, recordReader, text } from '../read';
import { type ApiRecord, apiCoalesce, asApiRecord, isApiRecord } from '../values';

/** The ways to pay a package, by the ids under which the service offers them. */
export const BENEFIT_PAYWAY_WECHAT = '3';
export const BENEFIT_PAYWAY_ALIPAY = '5';
export const BENEFIT_PAYWAY_UNIONPAY = '30';

export type BenefitPaywayRow = ReturnType<typeof parseBenefitPaywayRowFromApi>;

export const parseBenefitPaywayRowFromApi = recordReader({
  payway_id: words('payway_id', 'payWayId'),
  name: words('name'),
  image: words('image'),
  smallIcon: words('smallIcon'),
  selected: (row) => row.selected === true,
  recommendInfoList: (row) =>
    listOf(recordReader({ recommendInfo: words('recommendInfo') }), 'recommendInfoList')(row) ?? [],
});

/** An unpaid order as it is shown to be paid. */
export type BenefitPayOrderScreenModel = ReturnType<typeof readOrder>;

const readOrder = recordReader({
  orderId: (row) => words('orderId')(row).trim(),
  amount: words('amount'),
  /** The milliseconds that are left to pay, at the time of the answer. */
  dateLineOfPayment: words('dateLineOfPayment'),
  paywayList: (row) => withSelection(listOf(parseBenefitPaywayRowFromApi, 'paywayList')(row) ?? []),
});

/** Nothing when the answer names no order. */
export function parseBenefitPayOrderScreenModel(
  payload: unknown,
): BenefitPayOrderScreenModel | null {
  const order = readOrder(unwrapBenefitBeforePaymentPayload(payload));
  return order.orderId ? order : null;
}

/** The record that holds the ways to pay. It may lie up to six records deep. */
export function unwrapBenefitBeforePaymentPayload(payload: unknown): ApiRecord {
  return unwrap(payload, (record) => paywaysOf(record) !== undefined);
}

export function paywaysOf({ paywayList, payway_list }: ApiRecord): unknown[] | undefined {
  return [paywayList, payway_list].find((list) => Array.isArray(list));
}

/** What the pay apps want to know of a payment that was begun. */
export type BenefitPayResult = ReturnType<typeof readPayment>;

const readPayment = recordReader({
  sign: words('sign'),
  partnerId: words('partnerId'),
  xpackage: words('xpackage', 'package'),
  prepayId: words('prepayId'),
  rndStr: words('rndStr', 'nonceStr'),
  timeStamp: words('timeStamp'),
  /** UnionPay's number of the payment. */
  tn: words('tn'),
});

export function parseBenefitPayResultFromPaidApi(payload: unknown): BenefitPayResult {
  return readPayment(
    unwrap(payload, ({ sign, prepayId, prepay_id, tn }) =>
      [sign, prepayId, prepay_id, tn].some((value) => typeof value === 'string'),
    ),
  );
}

/** The web page on which an order can be paid. */
export function buildBenefitOrderH5PayUrl(orderId: unknown): string {
  const host = DOMAINS.order_oc.replace(/\/$/, '');
  return `${host}/merchant/order/h5pay?order_id=${encodeURIComponent(textOf(orderId).trim())}`;
}

/** One way is always chosen: the first, unless the service says another. */
function withSelection(payways: BenefitPaywayRow[]): BenefitPaywayRow[] {
  if (payways.some(({ selected }) => selected)) return payways;
  return payways.map((payway, index) => ({ ...payway, selected: index === 0 }));
}

function unwrap(payload: unknown, isReached: (record: ApiRecord) => boolean): ApiRecord {
  let record = asApiRecord(payload);
  for (let depth = 0; depth < 6 && !isReached(record); depth += 1) {
    const inner = apiCoalesce(record.data, record.value, record.result);
    if (!isApiRecord(inner)) break;
    record = inner;
  }
  return record;
}

/** A text that is always there, if only empty. */
function words(...names: string[]): Field<string> {
  const read = text(...names);
  return (row) => read(row) ?? '';
}
