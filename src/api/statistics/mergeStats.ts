import { leadingAmount } from '../../util/numbers';
import { firstOf, given } from '../read';
import {
  type ApiRecord,
  apiCoalesce,
  entriesOf,
  isApiRecord,
  parseJsonIfString,
  strFromApi,
} from '../values';

/**
 * The order service wraps its figures in many ways: beside the payload, in the payload, in records
 * within it, in JSON text, or in several of these at once, some with nothing but "0.00". What is
 * read here is one flat record, in which no such placeholder hides a real amount.
 */
export function mergeOrderOcStatsResponsePayload(answer: ApiRecord): ApiRecord | unknown[] {
  const payload = parseJsonIfStringDeep(pickOrderOcPrimaryEnvelope(answer), 5);
  if (Array.isArray(payload)) return payload;

  const merged: Draft = isApiRecord(payload) ? { ...payload } : {};
  for (const name of STATS_OVERLAY_KEYS) smartAssignStatsFromOverlay(merged, answer[name]);
  const others = Object.entries(answer).filter(
    ([name, value]) =>
      !STATS_ENVELOPE_KEYS.has(name) &&
      !(STATS_OVERLAY_KEYS.includes(name) && isApiRecord(value)) &&
      !(name === 'result' && typeof value === 'boolean'),
  );
  smartAssignStatsFromOverlay(merged, Object.fromEntries(others));
  return mergeNestedBeanStatsFields(merged);
}

type Draft = Record<string, unknown>;

/** Records that may hold figures in place of the record around them. */
const STATS_WRAPPER_KEYS = [
  'todayBean',
  'today',
  'bean',
  'countBean',
  'count_bean',
  'data',
  'value',
  'result',
  'stats',
  'content',
  'payload',
  'record',
  'detail',
  'root',
];

/** Records with further figures that can stand beside the payload. */
const STATS_OVERLAY_KEYS = [
  'bean',
  'result',
  'stats',
  'payload',
  'content',
  'record',
  'detail',
  'info',
  'rows',
];

/** What belongs to every answer and is no figure. */
const STATS_ENVELOPE_KEYS = new Set([
  ...['flag', 'code', 'msg', 'message', 'messege', 'status', 'success'],
  ...['data', 'value', 'Data', 'Value', 'body', 'Body'],
  ...['app_version', 'client_type', 'device_id', 'deviceId', 'time', 'sign'],
  ...['traceId', 'trace_id', 'requestId', 'request_id'],
]);

/** The names under which an income was seen. */
export const STATS_INCOME_KEYS = [
  'incomeAmount',
  'incomeAmt',
  'todayIncome',
  'settle_amount',
  'todayIncomeAmount',
  'settleIncome',
  'settleIncomeAmount',
  'merchantIncome',
  'merchantIncomeAmount',
  'merchantSettleAmount',
  'supplierIncome',
  'shopRealIncome',
  'realIncome',
  'realPayAmount',
  'actualIncome',
  'receivedAmount',
  'actualReceived',
  'dayIncome',
  'orderIncome',
  'totalRealIncome',
  'realPay',
  'totalIncome',
  'shopIncome',
  'income',
];

const STATS_TOTAL_KEYS = [
  'totalAmount',
  'sumAmount',
  'weekTotalAmount',
  'incomeTotal',
  'historyTotal',
  'totalIncome',
];

/** The part of an answer that is meant as its payload. */
export function pickOrderOcPrimaryEnvelope(answer: ApiRecord): unknown {
  const { data, value, Data, Value, body, Body } = answer;
  return apiCoalesce(data, value, Data, Value, body, Body);
}

/** One record from a payload, in whichever wrappers it came. */
export function unwrapOrderOcStatsEnvelope(value: unknown): ApiRecord {
  const payload = parseJsonIfStringDeep(value, 5);
  if (!isApiRecord(payload)) return {};
  const record = mergeNestedBeanStatsFields(payload);
  const { data, value: inner, Data, Value } = record;
  const nested = parseJsonIfStringDeep(apiCoalesce(data, inner, Data, Value), 5);
  if (!isApiRecord(nested)) return mergeNestedBeanStatsFields(record);
  return mergeNestedBeanStatsFields(mergeNestedBeanStatsFields({ ...record, ...nested }));
}

/** The rows of days as the payload itself carries them. */
export function extractRawCountBeanListFromOrderOcStatsRoot(answer: ApiRecord): unknown[] {
  return dayRowsOf(parseJsonIfStringDeep(pickOrderOcPrimaryEnvelope(answer), 5));
}

export function dayRowsOf(payload: unknown): unknown[] {
  return isApiRecord(payload) ? entriesOf(findDayRows(payload)) : [];
}

const findDayRows = given('countBeanList', 'list', 'dailyList');

/** Lifts the figures of the wrappers into the record around them, by one level. */
export function mergeNestedBeanStatsFields(record: ApiRecord): ApiRecord {
  const merged = { ...record };
  for (const name of STATS_WRAPPER_KEYS) smartAssignStatsFromOverlay(merged, record[name]);
  return merged;
}

/**
 * Lays figures over those of a record: a real amount takes the place of a placeholder, a list of
 * days with incomes that of one without, and anything else only fills what is blank.
 */
function smartAssignStatsFromOverlay(target: Draft, overlay: unknown): void {
  if (!isApiRecord(overlay)) return;
  for (const [name, value] of Object.entries(overlay)) {
    if (value !== null && isBetter(name, value, target[name])) target[name] = value;
  }
}

function isBetter(name: string, value: unknown, current: unknown): boolean {
  if (name === 'countBeanList' || name === 'count_bean_list') {
    const [days, known] = [entriesOf(value), entriesOf(current)];
    if (days.length === 0 || known.length === 0) return days.length > 0;
    return (
      known.every(statsRowIncomeLooksPlaceholder) && !days.every(statsRowIncomeLooksPlaceholder)
    );
  }
  if (isAmountName(name))
    return isPlaceholderStatsScalar(current) && !isPlaceholderStatsScalar(value);
  return (current ?? '') === '' || (typeof current === 'string' && current.trim() === '');
}

function isAmountName(name: string): boolean {
  return /income|amount|real_?pay/i.test(name);
}

/** Whether a day has neither an income nor orders that brought any money. */
function statsRowIncomeLooksPlaceholder(row: unknown): boolean {
  if (!isApiRecord(row)) return true;
  const day = unwrapStatsRecord(mergeNestedBeanStatsFields(row), ['todayIncome', 'incomeAmount']);
  return pickStatsTodayIncome(day) === undefined && isPlaceholderStatsScalar(orderAmountOf(day));
}

const orderAmountOf = given('orderAmount');

/** The record, or the one in it that carries the wanted figures while its own say nothing. */
export function unwrapStatsRecord(record: ApiRecord, wanted: readonly string[]): ApiRecord {
  const findAmount = firstOf(realOrNothing, ...wanted.filter(isAmountName));
  if (findAmount(record) !== undefined) return record;
  const find = given(...wanted);
  for (const name of STATS_WRAPPER_KEYS) {
    const { [name]: wrapped, ...rest } = record;
    if (isApiRecord(wrapped) && find(wrapped) !== undefined) return { ...rest, ...wrapped };
  }
  return record;
}

export const pickStatsTodayIncome = firstOf(realMoney, ...STATS_INCOME_KEYS);

const pickTotal = firstOf(realMoney, ...STATS_TOTAL_KEYS);

export function pickStatsHistoryTotalAmount(record: ApiRecord): string | undefined {
  return pickTotal(record) ?? pickStatsTodayIncome(record);
}

function realMoney(value: unknown): string | undefined {
  return sdMoney2FromApi(realOrNothing(value));
}

function realOrNothing(value: unknown): unknown {
  return isPlaceholderStatsScalar(value) ? undefined : value;
}

/** What the service sends where it has no figure: nothing, a dash, or a nought of any form. */
export function isPlaceholderStatsScalar(value: unknown): boolean {
  if (typeof value !== 'string') return (value ?? 0) === 0;
  const text = value.replaceAll(',', '').trim();
  return ['', '-', '—', '--'].includes(text) || Number.parseFloat(text) === 0;
}

/** An amount with two decimals; a text that begins with no number stays as it came. */
export function sdMoney2FromApi(value: unknown): string | undefined {
  const text = strFromApi(value)?.trim();
  return text ? (leadingAmount(text) ?? text) : undefined;
}

export function parseJsonIfStringDeep(value: unknown, limit: number): unknown {
  const parsed = parseJsonIfString(value);
  return parsed === value || limit <= 1 ? parsed : parseJsonIfStringDeep(parsed, limit - 1);
}
