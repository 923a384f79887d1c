import { createStore } from 'zustand/vanilla';
import type { PromotionActConfig } from '../../api/promotions/promotionActConfig';
import {
  createShopCouponActivity,
  type ShopCouponActivityBody,
} from '../../api/promotions/storePromotion';
import { act } from '../../ui/act';
import { showConfirm, showTip } from '../../ui/dialogs';
import { changedAt, withoutAt } from '../../util/listParts';
import { isBlank } from '../../util/text';
import { typedCount } from '../../util/typed';
import { wording } from '../../util/wording';
import type { ActivityPeriod } from '../kit/activityPicking';
import { normalizeDateTimeForPromoApi, parsePromoDateTimeLoose } from '../kit/activityTimes';
import type { PublishHost } from '../kit/promotionFormHost';
import { MAX_COUPONS_DETAILED, MAX_COUPONS_GROUPED } from '../kit/promotionLimits';
import { publishOnce, titleOf } from '../kit/publishOnce';
import type { ShopCreateOutcome } from '../kit/ShopCreateSuccessLayer';
import { typedNumber } from '../kit/typedNumber';
import { couponUsers } from './couponOptions';

export interface Coupon {
  /** From how many yuan on it takes off how many, as typed. */
  condition: string;
  amount: string;
  count: string;
  /** Days of use, once a customer has it. */
  days: string;
  forUser: string;
  /** It counts beside the shop's 满减. */
  sharesReduce: boolean;
}

/** What the form must know of the shop. */
export interface CouponShop {
  /** Grouped: each coupon says for whom it is. Detailed: all are for the same customers. */
  layout: 'grouped' | 'detailed';
  businessCode: string;
}

export interface CouponFormState {
  period: ActivityPeriod;
  /** Never empty. */
  coupons: readonly Coupon[];
  /** For whom all of them are, in the detailed layout. */
  forUser: string;
  isAgreed: boolean;
  config?: PromotionActConfig;
  /** Set once the promotion is published. */
  outcome?: ShopCreateOutcome;
}

export const MAX_COUPONS = { grouped: MAX_COUPONS_GROUPED, detailed: MAX_COUPONS_DETAILED };

/** Names the publishing for `useActing`. */
export const COUPONS = 'new coupons';

const NEW_COUPON: Coupon = {
  condition: '',
  amount: '',
  count: '',
  days: '',
  forUser: '',
  sharesReduce: false,
};

export type CouponForm = ReturnType<typeof createCouponForm>;

export function createCouponForm({ onSuccess, isShown }: PublishHost) {
  const store = createStore<CouponFormState>(() => ({
    period: { begin: '', end: '' },
    coupons: [NEW_COUPON],
    forUser: '',
    isAgreed: false,
  }));
  const { getState, setState } = store;

  return {
    store,
    change: (change: Partial<CouponFormState>) => setState(change),
    addCoupon,
    removeCoupon,
    changeCoupon,
    confirm: (shop: CouponShop) =>
      showConfirm('提示', '是否确认创建活动 创建后活动不可修改？', () => publish(shop)),
    publish,
  };

  function addCoupon(layout: CouponShop['layout']): void {
    const { coupons } = getState();
    if (coupons.length < MAX_COUPONS[layout]) setState({ coupons: [...coupons, NEW_COUPON] });
    else showTip('', '已达最大值～');
  }

  function removeCoupon(index: number): void {
    const { coupons } = getState();
    if (coupons.length > 1) setState({ coupons: withoutAt(coupons, index) });
    else showTip('', '最少添加一个优惠券～');
  }

  function changeCoupon(index: number, change: Partial<Coupon>): void {
    setState({ coupons: changedAt(getState().coupons, index, change) });
  }

  async function publish(shop: CouponShop): Promise<void> {
    const form = getState();
    const fault = faultOf(form, shop);
    if (fault) {
      showTip(fault === BAD_AMOUNT ? '提示' : '', fault);
      return;
    }
    const body = bodyOf(form, shop);
    await act({
      on: COUPONS,
      ...publishOnce({ ...body, type: '6' }, () => createShopCouponActivity(body), isShown),
      refused: '创建失败',
      onDone(stored) {
        onSuccess(titleOf({ type: '6' }));
        setState({ outcome: { ...stored, promotionType: '6' } });
      },
    });
  }
}

/** What keeps the coupons from being published, as the merchant reads it. */
function faultOf(form: CouponFormState, shop: CouponShop): string | undefined {
  const { period, coupons, isAgreed } = form;
  if (!isAgreed) return '请同意商家自营销协议';
  if (isBlank(shop.businessCode)) {
    return wording('缺少 business_code，请重新进入店铺', '店铺资料不完整，请重新进入店铺');
  }
  if (isBlank(period.begin)) return '请选择开始时间';
  if (isBlank(period.end)) return '请选择结束时间';
  const begin = parsePromoDateTimeLoose(period.begin);
  const end = parsePromoDateTimeLoose(period.end);
  if (begin && end && begin >= end) return '开始时间不能大于或等于结束时间';
  for (const [index, coupon] of coupons.entries()) {
    const fault = couponFault(coupon, index + 1, form, shop);
    if (fault) return fault;
  }
  return undefined;
}

const BAD_AMOUNT = '优惠券的代金券金额不能大于使用门槛或不能为0';

function couponFault(
  coupon: Coupon,
  place: number,
  form: CouponFormState,
  { layout }: CouponShop,
): string | undefined {
  const isGrouped = layout === 'grouped';
  if (isGrouped && isBlank(coupon.count)) return `优惠券${place}：请输入优惠券数量`;
  const condition = typedNumber(coupon.condition);
  const amount = typedNumber(coupon.amount);
  const areNumbers = condition !== undefined && amount !== undefined;
  if (areNumbers && (amount <= 0 || amount >= condition)) return BAD_AMOUNT;
  if (!areNumbers || !typedCount(coupon.count)) return `第${place}档：请填写有效门槛、面额与发行量`;
  if (!/^\d+$/.test(coupon.days) || Number(coupon.days) === 0) {
    return `第${place}档：请选择使用有效期`;
  }
  const forUser = isGrouped ? coupon.forUser : form.forUser;
  if (couponUsers(form.config).some(({ value }) => value === forUser)) return undefined;
  return isGrouped ? `第${place}档：请选择用户类型` : '请选择领券适用人群';
}

function bodyOf(form: CouponFormState, { layout, businessCode }: CouponShop) {
  const isGrouped = layout === 'grouped';
  return {
    begin_time: normalizeDateTimeForPromoApi(form.period.begin),
    end_time: normalizeDateTimeForPromoApi(form.period.end),
    business_code: businessCode.trim(),
    coupon_list: form.coupons.map(({ condition, amount, count, days, forUser, sharesReduce }) => ({
      amount_condition: String(typedNumber(condition)),
      amount: String(typedNumber(amount)),
      coupon_num: typedCount(count) ?? 0,
      ttl: days,
      for_user: isGrouped ? forUser : form.forUser,
      reduce: isGrouped && !sharesReduce ? '0' : '1',
    })),
  } satisfies ShopCouponActivityBody;
}
