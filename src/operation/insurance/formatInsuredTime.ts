import { toClockTime, toDashDay } from '../../util/days';
import { toNumber } from '../../util/numbers';

/** A number above this counts milliseconds, any other seconds. */
const MOST_SECONDS = 1e12;

/** As "2027-01-05 12:30:00". A time that is written out already stays as it came. */
export function formatInsuredTime(inputDate = ''): string {
  if (!inputDate) return '-';
  const number = toNumber(inputDate);
  if (number === undefined) return inputDate;
  const date = new Date(number > MOST_SECONDS ? number : number * 1000);
  if (Number.isNaN(date.getTime())) return inputDate;
  return `${toDashDay(date)} ${toClockTime(date)}`;
}
