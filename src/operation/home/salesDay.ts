import type { SalesDayRow } from '../../api/statistics/businessStatistics';
import { settleHistoryDateToDash } from '../../settlement/settleDays';
import { pad2, toDashDay } from '../../util/days';
import { digitsOnly } from '../../util/text';

/** How a day is written over its figures: "05月01日", and "今天" for today. */
export function dayTitleOf(date: string | undefined, today: Date): { day: string; label: string } {
  const text = date ?? '';
  if (text.length < 8) return { day: text.includes('月') ? text : '', label: '' };
  const compact = digitsOnly(text);
  const day = `${compact.slice(4, 6)}月${compact.slice(6, 8)}日`;
  const now = `${pad2(today.getMonth() + 1)}月${pad2(today.getDate())}日`;
  return { day, label: day === now ? '今天' : '' };
}

/** The day whose settlement a figure opens, as "2024-05-01". */
export function settlementDayOf({ date }: SalesDayRow, today: Date): string {
  return date ? settleHistoryDateToDash(date) : toDashDay(today);
}
