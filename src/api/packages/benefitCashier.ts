import { isRemoteHttpUrl, textOf } from '../../util/text';
import { filledText, firstOf } from '../read';
import { type ApiRecord, apiCoalesce, asApiRecord, isApiRecord } from '../values';
import { paywaysOf, unwrapBenefitBeforePaymentPayload } from './benefitPayment';
import { benefitOrderBeforePayment, benefitOrderPaid } from './benefits';

/** The names under which the answers of pay services hold the address of a cashier. */
export const BENEFIT_PAY_URL_KEYS = [
  'payUrl',
  'h5_url',
  'h5Url',
  'mweb_url',
  'mwebUrl',
  'pay_url',
  'cashierUrl',
  'cashier_url',
  'url',
] as const;

/**
 * The cashier that a pay service itself names for an order: its `url`, or why there is none, or
 * neither. The app sends merchants to the platform's own cashier, which takes every way to pay.
 */
export async function fetchBenefitCashierOpenUrl(
  orderId: unknown,
): Promise<{ url?: string; message?: string }> {
  const asked = textOf(orderId).trim();
  if (!asked) return { message: '订单号无效' };
  const order = await benefitOrderBeforePayment(asked);
  if (!order.success) return { message: order.message || '获取支付信息失败' };
  const url = deepExtractBenefitPayUrl(order.data);
  if (url) return { url };

  const payType = pickBenefitPayTypeFromBeforePayment(order.data);
  if (!payType) return {};
  const order_id = orderIdOf(unwrapBenefitBeforePaymentPayload(order.data)) ?? asked;
  const payment = await benefitOrderPaid({ order_id, payType });
  if (!payment.success) return { message: payment.message || '发起支付失败' };
  const found = deepExtractBenefitPayUrl(payment.data);
  return found ? { url: found } : {};
}

const orderIdOf = filledText('orderId');

/** The chosen way to pay, else the first. */
export function pickBenefitPayTypeFromBeforePayment(payload: unknown): string | undefined {
  const payways = paywaysOf(unwrapBenefitBeforePaymentPayload(payload)) ?? [];
  const chosen = payways.find((payway) => asApiRecord(payway).selected === true) ?? payways[0];
  return paywayIdOf(asApiRecord(chosen));
}

const paywayIdOf = filledText('payway_id', 'payWayId', 'id');

/** The first address in an answer, its records searched from the outside in. */
export function deepExtractBenefitPayUrl(payload: unknown, depth = 0): string | undefined {
  if (typeof payload === 'string') return normalizeBenefitHttpUrlString(payload);
  if (!isApiRecord(payload) || depth > 5) return undefined;
  const { data, value, result, payload: inner } = payload;
  return (
    extractBenefitPayUrlFromRecord(payload) ??
    [data, value, result, inner]
      .map((part) => deepExtractBenefitPayUrl(part, depth + 1))
      .find(Boolean)
  );
}

export function extractBenefitPayUrlFromRecord(record: ApiRecord): string | undefined {
  return (
    addressOf(record) ?? normalizeBenefitHttpUrlString(apiCoalesce(record.qrCode, record.qr_code))
  );
}

const addressOf = firstOf(normalizeBenefitHttpUrlString, ...BENEFIT_PAY_URL_KEYS);

export function normalizeBenefitHttpUrlString(value: unknown): string | undefined {
  const url = typeof value === 'string' ? value.trim() : '';
  if (url.length < 8) return undefined;
  if (isRemoteHttpUrl(url)) return url;
  return url.startsWith('//') ? `https:${url}` : undefined;
}
