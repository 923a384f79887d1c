import { fromEpoch, toDayAndTime } from '../../util/days';
import { toNumber } from '../../util/numbers';

/** As "2027-01-05 12:30:00". A time that is written out already stays as it came. */
export function formatInsuredTime(inputDate = ''): string {
  if (!inputDate) return '-';
  const number = toNumber(inputDate);
  if (number === undefined) return inputDate;
  const date = fromEpoch(number);
  return Number.isNaN(date.getTime()) ? inputDate : toDayAndTime(date);
}
