import type { Fields } from '../core/call';

/** A promotion that a shop made, or the draft of one. */
export interface Promotion {
  id: number;
  type: PromotionType;
  name: string;
  beginsAt: Date;
  endsAt: Date;
  createdAt: Date;
  isDraft: boolean;
  /** The shop ended it before its time. */
  isAbandoned: boolean;
  /** Everything that was filled in, as it was sent. */
  body: Fields;
  /** What each order paid and saved because of it, in cents. */
  uses: Use[];
}

interface Use {
  paid: number;
  off: number;
  /** Of the dish that had a special price, and how often it was taken. */
  code?: string;
  quantity?: number;
  /** How its group-buy ended; without a word it succeeded. */
  group?: 'processing' | 'fail' | 'refund';
}

/** 满减, coupons and group-buys; 1 is a special price for some dishes and 2 a discount on them. */
export type PromotionType = '4' | '6' | '12' | '1' | '2';

type PromotionState = '7' | '8' | '9';

export const STATE_TEXTS: Record<PromotionState, string> = {
  7: '未开始',
  8: '已开始',
  9: '已结束',
};

export function stateOf(promotion: Promotion, now: Date): PromotionState {
  const { beginsAt, endsAt, isAbandoned } = promotion;
  if (isAbandoned || endsAt <= now) return '9';
  return beginsAt <= now ? '8' : '7';
}

/** Whether customers have its price at that moment: some count on a few days or hours only. */
export function isOnAt(promotion: Promotion, moment: Date): boolean {
  if (promotion.isDraft || stateOf(promotion, moment) !== '8') return false;
  const { open_type, time_setting } = promotion.body;
  if (String(open_type ?? 1) !== '2') return true;
  const { weeks, times } = time_setting as TimeSetting;
  const time = moment.toTimeString().slice(0, 5);
  return (
    weeks.split(',').includes(String(moment.getDay())) &&
    times.some(({ begin_time, end_time }) => begin_time <= time && time <= end_time)
  );
}

/** Whether it is limited to certain days or hours but names none, so that it would never count. */
export function lacksTimes({ open_type, time_setting }: Fields): boolean {
  if (String(open_type ?? 1) !== '2') return false;
  const { weeks, times } = time_setting as TimeSetting;
  return !weeks || !times.every(({ begin_time, end_time }) => begin_time && begin_time < end_time);
}

interface TimeSetting {
  weeks: string;
  times: { begin_time: string; end_time: string }[];
}
