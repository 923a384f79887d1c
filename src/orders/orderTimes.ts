import { fromEpoch, pad2, toClockTime, toDayAndTime } from '../util/days';
import { digitsOnly, textOf } from '../util/text';

const EPOCH_TIME = /^\d{10,13}$/;
/** "2027-01-04 11:38:05", down to the day alone, also without the marks between the digits. */
const WRITTEN_TIME =
  /^\d{4}-?(\d{2})-?(\d{2})[ T]?(?:(\d{2}|\d(?=:))(?::?(\d{2})(?::?(\d{2}))?)?)?/;
const SLASHED_DAY = /^(\d{4})[/.](\d{1,2})[/.](\d{1,2})/;
const TIME_BY_POSITION = /^.{4}(..)(..)(.{0,2})(.{0,2})/;

/** An order's time as "MM-DD HH:mm:ss", from the many forms in which the services write it. */
export function fmtTime(value?: number | string | null): string {
  if (typeof value === 'number' && Number.isFinite(value)) {
    return epochText(value);
  }
  const text = textOf(value).trim();
  if (EPOCH_TIME.test(text)) return epochText(Number(text));
  const parts =
    WRITTEN_TIME.exec(text) ??
    WRITTEN_TIME.exec(text.replace(SLASHED_DAY, dashedDay)) ??
    TIME_BY_POSITION.exec(text);
  return partsText(parts) ?? text;
}

/** A time that the service counts from 1970 on, written out; one that is written stays as it is. */
export function writtenTime(value: unknown): string {
  const text = textOf(value);
  // The digits of a day begin with its year.
  return /^1\d{9}(\d{3})?$/.test(text) ? toDayAndTime(fromEpoch(Number(text))) : text;
}

/** The time of a refund request in the same form; one that is written otherwise stays as it is. */
export function requestTimeText(time: string): string {
  return partsText(WRITTEN_TIME.exec(time)) ?? time;
}

/** "3.7" for the 7th of March, from either form of a day. */
export function dayLabel(day: string): string {
  const digits = digitsOnly(day);
  return `${Number(digits.slice(4, 6))}.${Number(digits.slice(6, 8))}`;
}

function dashedDay(_: string, year: string, month: string, day: string): string {
  return [year, month.padStart(2, '0'), day.padStart(2, '0')].join('-');
}

function partsText(parts: RegExpExecArray | null): string | undefined {
  if (!parts) return undefined;
  const [, month, day, hour, minute, second] = parts;
  return `${month}-${day} ${hour?.padStart(2, '0') || '00'}:${minute || '00'}${second ? `:${second}` : ''}`;
}

function epochText(count: number): string {
  const date = fromEpoch(count);
  if (Number.isNaN(date.getTime())) return '';
  return `${pad2(date.getMonth() + 1)}-${pad2(date.getDate())} ${toClockTime(date)}`;
}
