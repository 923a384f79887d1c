import { type ApiRecord, apiCoalesce, asApiRecord } from '../../api/values';
import { textOf } from '../../util/text';
import { detailScalarString } from './detailText';

/** The kinds of promotion that a shop makes: 满减, coupons, group-buys, and two of limited time. */
export type ShopActivityPromotionType = '4' | '6' | '12' | '1' | '2';

const LABELS: Readonly<Record<string, string>> = {
  4: '满减',
  6: '店内领券',
  1: '限时促销（特价）',
  2: '限时促销（折扣）',
  12: '拼团活动',
} satisfies Record<ShopActivityPromotionType, string>;

/** The empty text for a kind that this app does not know. */
export function shopActivityPromotionTypeLabel(code: unknown): string {
  return LABELS[textOf(code).trim()] ?? '';
}

export function shopActivityPromotionTypeLabelForList(code: unknown): string {
  return shopActivityPromotionTypeLabel(code) || '其他类型暂时未知';
}

/** "7" not started, "8" running, "9" ended. */
export type ShopActivityStatus = '7' | '8' | '9';

/**
 * Where a promotion stands, by its detail and, where that says nothing, by its row in the list. The
 * service tells it as a code or in words.
 */
export function shopActivityStatusOf(
  detail?: ApiRecord,
  row?: { status?: string; show_status?: string },
): ShopActivityStatus | undefined {
  const { status, promotion_status, promotionStatus, show_status, showStatus, info } = detail ?? {};
  return (
    statusCode(apiCoalesce(status, promotion_status, promotionStatus)) ??
    statusCode(asApiRecord(info).status) ??
    STATUS_OF_TEXT.get(detailScalarString(apiCoalesce(show_status, showStatus)).trim()) ??
    statusCode(row?.status) ??
    STATUS_OF_TEXT.get(row?.show_status?.trim() ?? '')
  );
}

function statusCode(value: unknown): ShopActivityStatus | undefined {
  return CODES.find((code) => code === detailScalarString(value).trim());
}

const CODES = ['7', '8', '9'] as const;

const STATUS_OF_TEXT = new Map<string, ShopActivityStatus>([
  ['未开始', '7'],
  ['已开始', '8'],
  ['进行中', '8'],
  ['已结束', '9'],
]);
