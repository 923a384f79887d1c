import type { GoodsListItem } from '../../api/goods/goods';
import type { PromotionActConfig } from '../../api/promotions/promotionActConfig';
import type { ShopTimePromotionBody } from '../../api/promotions/storePromotion';
import type { ApiRecord } from '../../api/values';
import { leadingInt } from '../../util/numbers';
import { typedCount } from '../../util/typed';
import { detailFirstString } from '../kit/detailText';
import { refGoodsForLine } from '../kit/goodsCodes';
import { basicsBody, basicsFault, type PromotionBasics, savedBasics } from '../kit/promotionBasics';
import { cycleFault } from '../kit/promotionCycle';
import { PROMO_UNLIMITED_VALUE } from '../kit/promotionLimits';
import {
  IS_ACTIVED_OPTIONS,
  NOTHING_CHOSEN,
  offeredOptions,
  PARTNER_OPTIONS,
  pickerSelectedTitle,
  TERMINAL_OPTIONS,
} from '../kit/promotionOptions';
import { limitToSend, type PurchaseLimit, readLimit, UNTOLD } from '../kit/purchaseLimit';
import { typedNumber } from '../kit/typedNumber';
import {
  discountFault,
  lineTitle,
  sentGoodsId,
  type TimePromoGoodsLine,
  type TimePromoType,
  timePromoGoodsLinesFromDetail,
  timePromoLineDisplaySellingPrice,
} from './goodsLine';

/** What is filled in for a time-limited promotion. */
export interface TimePromoForm extends PromotionBasics {
  type: TimePromoType;
  /** "1": it counts for an order that is wanted at a time outside it, too. */
  isActived: string;
  /** Where it counts, and for whom. */
  terminal: string;
  partner: string;
  perOrderLimit: PurchaseLimit;
  perDayLimit: PurchaseLimit;
  totalOrderLimit: PurchaseLimit;
  lines: readonly TimePromoGoodsLine[];
}

/** The fields of a saved promotion; of a new one where nothing was saved. */
export function timePromoValues(detail: ApiRecord, menu: readonly GoodsListItem[]): TimePromoForm {
  const first = (...names: string[]) => detailFirstString(detail, names).trim();
  const total = leadingInt(first('order_num_total', 'orderNumTotal'));
  return {
    ...savedBasics(detail),
    type: first('type', 'promotion_type') === '2' ? 2 : 1,
    isActived: first('is_actived', 'isActived') || '1',
    terminal: first('terminal') || '0',
    partner: first('partner') || '0',
    perOrderLimit: readLimit(first('num_per_order', 'numPerOrder')),
    perDayLimit: readLimit(first('order_num_per_day', 'orderNumPerDay')),
    // Only here, 0 stands for no limit as well.
    totalOrderLimit: readLimit(total || undefined),
    lines: timePromoGoodsLinesFromDetail(detail, menu),
  };
}

/** As a copy begins where the service tells no limits: nothing may be unlimited, or for all, by itself. */
export function withoutLimits(form: TimePromoForm): TimePromoForm {
  return {
    ...form,
    isActived: '',
    terminal: '',
    partner: '',
    perOrderLimit: UNTOLD,
    perDayLimit: UNTOLD,
    totalOrderLimit: UNTOLD,
    lines: form.lines.map((line) => ({ ...line, perOrder: UNTOLD, stock: UNTOLD })),
  };
}

/** What there is to choose from. */
export function timePromoOptions(config?: PromotionActConfig) {
  return {
    isActived: offeredOptions(config?.is_actived_list, IS_ACTIVED_OPTIONS),
    terminal: offeredOptions(config?.terminal_list, TERMINAL_OPTIONS),
    partner: offeredOptions(config?.partner_list, PARTNER_OPTIONS),
  };
}

interface Submission {
  isDraft: boolean;
  isAgreed: boolean;
  config?: PromotionActConfig;
  menu: readonly GoodsListItem[];
}

/** What keeps it from being saved, as the merchant reads it. A draft may lack a few things. */
export function timePromoFault(
  form: TimePromoForm,
  { isDraft, isAgreed, config, menu }: Submission,
): string | undefined {
  const options = timePromoOptions(config);
  const lacks = (name: keyof typeof options) =>
    pickerSelectedTitle(options[name], form[name]) === NOTHING_CHOSEN;
  const isWrong = (limit: PurchaseLimit) => limitToSend(limit) === undefined;
  const faults = [
    basicsFault(form),
    !isDraft && cycleFault(form.cycle),
    lacks('isActived') && '请选择用户选择送达时间超出活动范围是否享受优惠',
    lacks('terminal') && '请选择活动覆盖平台范围',
    lacks('partner') && '请选择参与人群',
    form.lines.length === 0 && '请选择商品',
    ...form.lines.map((line) => lineFault(form.type, line, menu)),
    !isDraft && !isAgreed && '请同意商家自营销协议',
    isWrong(form.perOrderLimit) && '每单限购总数需为≥1的整数',
    isWrong(form.perDayLimit) && '单日可参与次数需为≥1的整数',
    isWrong(form.totalOrderLimit) && '活动期间每人限购订单数需为≥1的整数',
  ];
  return faults.find((fault) => typeof fault === 'string');
}

function lineFault(
  type: TimePromoType,
  line: TimePromoGoodsLine,
  menu: readonly GoodsListItem[],
): string | undefined {
  const fault = discountFault(type, line.discount);
  if (fault) return (typedNumber(line.discount) ?? 0) > 0 ? fault : '请先输入商品优惠力度';
  if ([line.perOrder, line.stock].includes(UNTOLD)) return '请设置商品的限购和库存';
  const isKnown = line.displayNameHint || refGoodsForLine(menu, line);
  return isKnown ? undefined : '商品数据异常，请重新选择商品';
}

export function timePromoBody(
  form: TimePromoForm,
  menu: readonly GoodsListItem[],
): ShopTimePromotionBody {
  return {
    type: form.type,
    ...basicsBody(form),
    is_actived: leadingInt(form.isActived) ?? 0,
    terminal: leadingInt(form.terminal) ?? 0,
    partner: leadingInt(form.partner) ?? 0,
    num_per_order: countOf(form.perOrderLimit),
    order_num_per_day: countOf(form.perDayLimit),
    order_num_total: countOf(form.totalOrderLimit),
    goods_list: form.lines.map((line) => {
      const ref = refGoodsForLine(menu, line);
      return {
        goods_id: sentGoodsId(line, ref),
        goods_name: lineTitle(line, ref),
        stock: line.stock.isUnlimited ? PROMO_UNLIMITED_VALUE : String(countOf(line.stock)),
        num_per_order: countOf(line.perOrder),
        selling_price: timePromoLineDisplaySellingPrice(line, ref),
        discount: typedNumber(line.discount) ?? 0,
      };
    }),
  };
}

function countOf({ isUnlimited, text }: PurchaseLimit): number {
  return (isUnlimited ? undefined : typedCount(text)) ?? PROMO_UNLIMITED_VALUE;
}
