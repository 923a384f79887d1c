import {
  type DecorateOpenSlot,
  type FulfilmentModes,
  fulfilmentModesOf,
  normalizeDecorateOpenSettingSupportDays,
  openSlotsOf,
  type SettleDecorateInfo,
  selfDeliveryOf,
  thresholdAmountOf,
} from '../../api/application/decorateInfo';
import {
  buildDecorateIsSelfTakeNew,
  postMerchantSettleDecorateSave,
} from '../../api/application/decoration';
import { readAnswer } from '../../api/outcome';
import { given, trimmedText } from '../../api/read';
import { asApiRecord } from '../../api/values';
import type { OrBlank } from '../../net/answer';
import { createLoad } from '../../records/load';
import { formatHHmm, parseHHmm } from '../../shop/hours/timeOfDay';
import { act } from '../../ui/act';
import { showRefusal, showTip } from '../../ui/dialogs';
import { createPrefilledForm } from '../../ui/forms/prefilledForm';
import { isCnMobile11, textOf } from '../../util/text';
import { typedAmount } from '../../util/typed';
import { fetchDecoration, savePage, takeNewest } from './saving';
import { DECORATION } from './shopProfile';

/** How a shop trades. Times are minutes after midnight. */
interface ShopTrade extends FulfilmentModes {
  announcement: string;
  /** When the shop opens and closes; what is missing was not chosen yet. */
  hours: { begin?: number; end?: number };
  selfDelivery: boolean;
  /** The least that is delivered, in yuan. */
  threshold: string;
}

export type HoursEnd = keyof ShopTrade['hours'];

const START: ShopTrade = {
  announcement: '',
  hours: {},
  selfDelivery: false,
  threshold: '',
  delivery: true,
  pickUp: true,
  dineIn: true,
};

/** What the wheels show while nothing is chosen. */
export const USUAL_HOURS = { begin: 9 * 60, end: 21 * 60 };

const NO_MOBILE = '缺少有效手机号，请返回上一步填写或保存';

/** The second page of the decoration: notice, hours and delivery. */
export function createShopTrade(decorateMp: string) {
  const mp = decorateMp.trim();
  const { store, isTouched, change, fill } = createPrefilledForm(START);
  const known = createLoad(findOut);
  /** What only the platform understands of the hours, as it came. */
  let slotRest: Omit<DecorateOpenSlot, 'begin_time' | 'end_time'> = {
    deadline: null,
    open_setting_support_days: normalizeDecorateOpenSettingSupportDays(undefined),
    pre_order: 1,
  };
  /** The page shows one span of the day. A shop that opens again in the evening goes on doing so. */
  let laterSlots: readonly DecorateOpenSlot[] = [];

  return { store, known, change, chooseTime, save };

  async function findOut(): Promise<OrBlank<true>> {
    // There is nobody to ask about, of which the merchant hears when they save.
    if (!isCnMobile11(mp)) return { success: true, data: true };
    const info = await fetchDecoration(mp);
    if (info.success) take(info.data);
    return readAnswer(info, () => true);
  }

  /** Takes what was not touched here. */
  function take(info: unknown): void {
    if (info === undefined) return;
    const record = asApiRecord(info);
    const [slot, ...others] = openSlotsOf(record);
    if (slot) {
      const { begin_time, end_time, ...rest } = slot;
      slotRest = rest;
      laterSlots = others;
      fill({ hours: hoursOf(begin_time, end_time) });
    }
    fill({
      announcement: announcementOf(record) || undefined,
      selfDelivery: triBool01(selfDeliveryOf(record), false),
      threshold: thresholdAmountOf(record) || undefined,
      ...(fulfilmentModesOf(record) ?? modesByFlags(record)),
    });
  }

  /** Answers whether the time was taken: a shop closes after it has opened, on the same day. */
  function chooseTime(end: HoursEnd, time: number): boolean {
    const hours = { ...store.getState().hours, [end]: time };
    const { begin, end: close } = { ...USUAL_HOURS, ...hours };
    if (begin >= close) {
      showTip('提示', '开始时间需早于结束时间');
      return false;
    }
    change({ hours });
    return true;
  }

  /** Calls back once the page is saved, and waits for what that leads to. */
  async function save(onSaved: () => unknown): Promise<void> {
    const trade = store.getState();
    const fault = isCnMobile11(mp) ? faultOf(trade) : NO_MOBILE;
    if (fault) {
      showRefusal('保存失败', fault);
      return;
    }
    await savePage(async () => {
      if ((await takeNewest(mp, take)) && (await send(store.getState()))) await onSaved();
    });
  }

  function send({ announcement, hours, selfDelivery, threshold, ...modes }: ShopTrade) {
    const { begin, end } = { ...USUAL_HOURS, ...hours };
    const slot = { begin_time: formatHHmm(begin), end_time: formatHHmm(end), ...slotRest };
    const later = laterSlots.filter(({ begin_time }) => (parseHHmm(begin_time) ?? 0) >= end);
    return act({
      on: DECORATION,
      send: () =>
        postMerchantSettleDecorateSave({
          mp,
          // Also an empty one, which takes the old one away.
          ...(isTouched('announcement') && { announcement: announcement.trim() }),
          // The page shows one span of the day: who only looks through it keeps all that there are.
          ...(isTouched('hours') && { shop_open_setting: [slot, ...later] }),
          delivery_type: selfDelivery ? 1 : 0,
          threshold_amount: isTouched('threshold') ? typedAmount(threshold) : threshold,
          is_self_take_new: buildDecorateIsSelfTakeNew(modes),
        }),
      refused: '保存失败',
      unsure: '网络异常，请重试',
    });
  }
}

function faultOf({ hours, threshold, delivery, pickUp, dineIn }: ShopTrade): string | undefined {
  if (hours.begin === undefined || hours.end === undefined) return '请选择营业时段';
  if (typedAmount(threshold) === undefined) return '请填写起送价';
  if (!delivery && !pickUp && !dineIn) return '请至少选择一种配送方式';
  return undefined;
}

const announcementOf = trimmedText('announcement', 'content');
const DAY = 24 * 60;

/** Hours that run past midnight cannot be chosen here, so they are chosen anew. */
function hoursOf(beginTime: string, endTime: string): ShopTrade['hours'] | undefined {
  const begin = parseHHmm(beginTime);
  const end = parseHHmm(endTime);
  const isOfOneDay = begin !== undefined && end !== undefined && begin < end && end < DAY;
  return isOfOneDay ? { begin, end } : undefined;
}

function modesByFlags(info: SettleDecorateInfo): FulfilmentModes {
  const isOffered = (name: string) => triBool01(given(name)(info), true);
  return {
    delivery: isOffered('open_take_out'),
    pickUp: isOffered('open_pick_up'),
    dineIn: isOffered('open_eat_in'),
  };
}

function triBool01(value: unknown, fallback: boolean): boolean {
  const text = textOf(value).trim().toLowerCase();
  if (['0', 'false'].includes(text)) return false;
  return ['1', 'true'].includes(text) || fallback;
}
