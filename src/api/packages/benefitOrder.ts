import {
  type ApiFailure,
  type ApiResult,
  failure,
  isApiJsonBusinessSuccess,
  type JsonRecord,
  noAnswer,
  parseHttpJsonBody,
} from '../../net/answer';
import { resolveShopIdFromDecorate } from '../../net/currentShop';
import { buildPostParams } from '../../net/envelope';
import { PATHS } from '../../net/paths';
import { jsonPost, NO_ANSWER, send } from '../../net/sender';
import { takeShopTicket } from '../../session/appEvents';
import { getToken } from '../../session/session';
import { toNumber } from '../../util/numbers';
import { plainText, textOf } from '../../util/text';
import { getAccountInfo } from '../accounts/account';
import { apiCoalesce, isApiRecord } from '../values';

/** A package, and the days for which it is bought. */
interface BenefitOrder {
  type: unknown;
  price: unknown;
  /** As 2027-01-05. */
  startTime: string;
  endTime: string;
}

type OrderResult = { success: true; data: { orderId: string }; message?: undefined } | ApiFailure;

const NOT_CREATED = '创建订单失败';

/** Orders a promotion package, which is to be paid afterwards. */
export async function benefitOrderInfo(order: BenefitOrder): Promise<OrderResult> {
  const isSameShop = takeShopTicket();
  const token = trimmed(await getToken());
  if (!token) return failure('请先登录');
  const shopId = await freshShopId();
  if (!isSameShop()) return noAnswer(NO_ANSWER);
  if (!shopId) return failure('请先登录');

  const result = await post(order, token, shopId);
  if (result.success || !/获取商家|商家信息/.test(result.message)) return result;
  // The service does not know the shop: perhaps the account has another one by now.
  const newShopId = await freshShopId();
  const isAnother = newShopId !== '' && newShopId !== shopId;
  return isAnother && isSameShop() ? post(order, token, newShopId) : result;
}

/** The account's answer brings it up to date. Without one the shop that is known stands. */
async function freshShopId(): Promise<string> {
  await getAccountInfo();
  return trimmed(await resolveShopIdFromDecorate());
}

async function post(order: BenefitOrder, token: string, supplier_id: string): Promise<OrderResult> {
  const supplierRightsVO = {
    price: trimmed(order.price),
    startTime: trimmed(order.startTime),
    endTime: trimmed(order.endTime),
    type: trimmed(order.type),
  };
  const fields = { token, supplier_id, orderType: '10', supplierRightsVO };
  const answer = await send(
    () =>
      jsonPost(
        'order_oc',
        PATHS.benefitOrderInfo,
        buildPostParams(fields, { supplierId: supplier_id }),
      ),
    { judge: judgeOrder },
  );
  return answer.success ? { success: true, data: { orderId: textOf(answer.data) } } : answer;
}

/** The order's id, or why there is none. The answer's own success says nothing about the order. */
function judgeOrder(body: string): ApiResult {
  const parsed = parseHttpJsonBody(body);
  if (!parsed.ok) return noAnswer(parsed.message);
  const { msg, message, messege } = parsed.json;
  if (!isApiJsonBusinessSuccess(parsed.json)) {
    return failure(plainText(apiCoalesce(msg, message, messege)) ?? NOT_CREATED);
  }
  const record = orderRecordOf(parsed.json);
  if (!isApiRecord(record)) return failure(NOT_CREATED);
  if (trimmed(record.status) && toNumber(record.status) !== 0) {
    return failure(plainText(apiCoalesce(record.msg, record.message)) ?? NOT_CREATED);
  }
  const orderId = trimmed(apiCoalesce(record.orderId, record.order_id));
  return orderId ? { success: true, data: orderId } : failure(NOT_CREATED);
}

/** The order lies up to six records deep, and one of them may come as JSON text. */
function orderRecordOf(answer: JsonRecord): unknown {
  let record = apiCoalesce(answer.data, answer.value, answer);
  for (let depth = 0; depth < 6 && isApiRecord(record); depth += 1) {
    const inner = innerOf(record.data) ?? innerOf(record.value) ?? asRecord(record.result);
    if (!inner) break;
    record = inner;
  }
  return record;
}

/** A record or a list; a text may be one, too. */
function innerOf(value: unknown): object | undefined {
  if (typeof value === 'object') return value ?? undefined;
  if (typeof value !== 'string' || !value.trim().startsWith('{')) return undefined;
  const parsed = parseHttpJsonBody(value);
  return parsed.ok ? parsed.json : undefined;
}

function asRecord(value: unknown): object | undefined {
  return isApiRecord(value) ? value : undefined;
}

function trimmed(value: unknown): string {
  return textOf(value).trim();
}
