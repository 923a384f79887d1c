/** Each service says success and failure in its own way, and always sends `data`. */
export function successOf(service: string, payload: unknown): string {
  return toJson({ ...dialectOf(service).success, data: payload ?? {} });
}

export function failureOf(service: string, message: string, data: unknown): string {
  return toJson({ ...dialectOf(service).failure(message), data });
}

interface Dialect {
  success: Record<string, unknown>;
  failure(message: string): Record<string, unknown>;
}

const CODE: Dialect = {
  success: { code: 0, msg: 'success' },
  failure: (msg) => ({ code: 1, msg }),
};
const FLAG: Dialect = { success: { flag: 1 }, failure: (message) => ({ flag: 0, message }) };
const WORD: Dialect = {
  success: { code: 'SUCCESS' },
  failure: (message) => ({ code: 'FAIL', message }),
};
const STATUS: Dialect = { success: { status: 0 }, failure: (msg) => ({ status: 1, msg }) };

/** A `flag` would read as a failure here, whatever its value. */
const ERR: Dialect = { success: { err: 0 }, failure: (msg) => ({ err: 1, msg }) };
const RESULT_CODE: Dialect = {
  success: { resultCode: 0 },
  failure: (msg) => ({ resultCode: 1, msg }),
};

const DIALECTS: Record<string, Dialect> = {
  user_merchant: CODE,
  order_oc: FLAG,
  business_gc: WORD,
  goods_ic: WORD,
  promotion_base: STATUS,
  smsj: STATUS,
  push_java: ERR,
  im_logic: RESULT_CODE,
};

const dialectOf = (service: string): Dialect => DIALECTS[service] ?? CODE;

/** JSON in which a bigint stands as a bare number, as the platform writes its long ids. */
function toJson(value: unknown): string {
  return JSON.stringify(value, (_, member) =>
    typeof member === 'bigint' ? `${BARE}${member}` : member,
  ).replaceAll(new RegExp(`"${BARE}(-?\\d+)"`, 'g'), '$1');
}

const BARE = '\u2063';
