import type { PromotionItem } from '../../../api/promotions/platformPromotions';
import {
  formatPlatformPromoDetailDateTime,
  platformPromotionNumericTypeLabel,
} from '../../../promotions/kit/platformPromotion';
import { unbroken } from '../../../util/text';

/** A bundle of coupons that customers buy. */
export const COUPON_PACKAGE = 8;

/** What a promotion tells of itself, line by line. */
export function platformPromotionLines(promotion: PromotionItem): [label: string, value: string][] {
  const { type, type_text } = promotion;
  const typeLabel = type_text?.trim() || platformPromotionNumericTypeLabel(type) || '-';
  return [
    ['活动类型', typeLabel],
    ...platformPromoDisplayTimeRows(promotion),
    ['活动说明', descriptionOf(promotion)],
  ];
}

function platformPromoDisplayTimeRows(promotion: PromotionItem): [label: string, value: string][] {
  const { type, begin_time = '', end_time = '', coupon_use_end_time } = promotion;
  if (type === COUPON_PACKAGE) {
    return [
      ['活动时间', [begin_time, end_time].filter(Boolean).map(unbroken).join('-') || '-'],
      ['券使用时间', coupon_use_end_time || '-'],
    ];
  }
  return [
    ['开始时间', formatPlatformPromoDetailDateTime(begin_time) || '-'],
    ['结束时间', formatPlatformPromoDetailDateTime(end_time) || '-'],
  ];
}

/** Some promotions have settings of the platform's own in place of words. */
function descriptionOf({ intro = '' }: PromotionItem): string {
  const text = intro.trim();
  return !text || /^(\{.*\}|\[.*\])$/s.test(text) ? '暂无说明' : text;
}

export function platformStatusColor({ status_text = '', status }: PromotionItem): string {
  if (status_text.includes('已结束')) return '#FFA940';
  if (status === '0') return '#E5484D';
  return status === '1' ? '#FFA84A' : '#999999';
}
