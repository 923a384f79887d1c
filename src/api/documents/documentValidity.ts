import { pad2 } from '../../util/days';

/** How licences and identity cards say until when they are valid. */

export const LONG_TERM = '长期';

/** From when until when: dates as "YYYY-MM-DD", or empty. Without an end the last one is "长期". */
export interface Validity {
  begin: string;
  end: string;
}

const DATE = String.raw`(\d{4})\s*[年./-]\s*(\d{1,2})\s*[月./-]\s*(\d{1,2})\s*日?`;
const WITHOUT_END = '长期|永久|无固定期限';
const FIRST_DATE = new RegExp(DATE);
const LONG = new RegExp(WITHOUT_END);
/** From a date to another, or to none. */
const RANGE = new RegExp(`${DATE}\\s*[-–—~～至到]+\\s*(?:${DATE}|${WITHOUT_END})`);

/** "2015.03.10-2035.03.10", "2015年3月10日至长期", "有效期至 2026/7/1". A lone date is the end. */
export function parseExpiryRangeHint(text: string): Validity {
  const range = RANGE.exec(text);
  const begin = range ? ymd(range.slice(1, 4)) : '';
  if (LONG.test(text)) return { begin, end: LONG_TERM };
  const end = range?.slice(4) ?? FIRST_DATE.exec(text)?.slice(1);
  return { begin, end: end ? ymd(end) : '' };
}

/** The validity of an identity card, of which a lone date is the beginning, unless the text says otherwise. */
export function parseIdCardValidityRangeString(text: string): Validity {
  const { begin, end } = parseExpiryRangeHint(text);
  const isEnd = begin || end === LONG_TERM || /[至到]\s*\d/.test(text);
  return isEnd ? { begin, end } : { begin: end, end: '' };
}

/** A date as forms write it, without the time that may follow. Other words stay as they are. */
export function normalizeYmdForForm(text: string): string {
  const trimmed = text.trim();
  const date = FIRST_DATE.exec(trimmed);
  return date?.index === 0 && !LONG.test(trimmed) ? ymd(date.slice(1)) : trimmed;
}

function ymd([year = '', month = '', day = '']: readonly string[]): string {
  return `${year}-${pad2(Number(month))}-${pad2(Number(day))}`;
}
