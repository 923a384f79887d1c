import { COLORS, INK } from '../../ui/palette';
import { toDashDay } from '../../util/days';
import type { BenefitTimeDic } from './benefitDays';
import { dateSixMonthsLaterLastDay, isDateAfter, isDateBefore } from './gearPayCalendar';

/** A day of the calendar as it is shown. */
export interface GearPayDay {
  date: Date;
  ymd: string;
  disabled: boolean;
  /** The line under the day: what it costs, or why it cannot be booked. */
  sub: string;
  subColor: string;
  topBadge?: string;
}

const BLACK = '#000000';

/** Why a day cannot be booked, by its status. */
const TAKEN: Record<string, Pick<GearPayDay, 'sub' | 'subColor'>> = {
  1: { sub: '已购买', subColor: COLORS.primary },
  2: { sub: '已售罄', subColor: COLORS.primary },
  3: { sub: '不可选', subColor: INK.idle },
};

/** Nothing for an empty cell. */
export function getDayMeta(
  date: Date | null,
  dicTime: BenefitTimeDic,
  strPrice: string,
  today = new Date(),
): GearPayDay | undefined {
  if (!date) return undefined;
  const ymd = toDashDay(date);
  const { status, price, activity_desc } = dicTime[ymd] ?? {};
  const isOutside =
    isDateBefore(today, date) || isDateAfter(dateSixMonthsLaterLastDay(today), date);
  const taken = TAKEN[isOutside ? 3 : String(status)];
  if (taken) return { date, ymd, disabled: true, ...taken };
  const isOffered = status === 0;
  return {
    date,
    ymd,
    disabled: false,
    sub: `¥${(isOffered && price) || strPrice}`,
    subColor: BLACK,
    topBadge: (isOffered && activity_desc) || undefined,
  };
}
