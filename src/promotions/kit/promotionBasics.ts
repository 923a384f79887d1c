import type { ApiRecord } from '../../api/values';
import { isBlank } from '../../util/text';
import type { ActivityPeriod } from './activityPicking';
import { normalizeDateTimeForTimePromoApi } from './activityTimes';
import { detailFirstString } from './detailText';
import {
  buildReduceTimeSettingValue,
  type PromotionCycle,
  parseTimePromoCycleFromDetail,
} from './promotionCycle';

/** What a promotion is called and when it counts. */
export interface PromotionBasics {
  name: string;
  period: ActivityPeriod;
  cycle: PromotionCycle;
}

/** Those of a saved promotion; of a new one where nothing was saved. */
export function savedBasics(detail: ApiRecord): PromotionBasics {
  const first = (...names: string[]) => detailFirstString(detail, names);
  return {
    name: first('promotion_name', 'name'),
    period: {
      begin: first('promotion_begin_time', 'begin_time', 'startTime'),
      end: first('promotion_end_time', 'end_time', 'endTime'),
    },
    cycle: parseTimePromoCycleFromDetail(detail),
  };
}

/** What keeps it from being saved even as a draft, as the merchant reads it. */
export function basicsFault({ name, period }: PromotionBasics): string | undefined {
  if (isBlank(name)) return '请先输入活动名称';
  return isBlank(period.begin) || isBlank(period.end) ? '请先选择活动时间' : undefined;
}

export function basicsBody({ name, period, cycle }: PromotionBasics) {
  return {
    promotion_name: name.trim(),
    begin_time: normalizeDateTimeForTimePromoApi(period.begin),
    end_time: normalizeDateTimeForTimePromoApi(period.end),
    open_type: cycle.openType,
    time_setting: buildReduceTimeSettingValue(cycle),
  };
}
