import { askAccountAnew } from '../../api/accounts/account';
import { shopIdsIn } from '../../api/accounts/accountInfo';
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
import type { ApiResult, OrBlank } from '../../net/answer';
import { shopIdsOf } from '../../net/currentShop';
import { createLoad } from '../../records/load';
import { getToken } from '../../session/session';
import { readAccount } from '../../shop/account';
import { type StoredHours, storedHours, storeHours } from '../../shop/hours/storedHours';
import { formatHHmm, parseHHmm } from '../../shop/hours/timeOfDay';
import { act } from '../../ui/act';
import { showRefusal, showTip } from '../../ui/dialogs';
import { createPrefilledForm } from '../../ui/forms/prefilledForm';
import { isCnMobile11, textOf } from '../../util/text';
import { typedAmount } from '../../util/typed';
import { fetchDecoration, savePage, takeNewest } from './saving';
import { DECORATION } from './shopProfile';

/** How a shop trades. */
interface ShopTrade extends FulfilmentModes {
  announcement: string;
  /** When the shop opens and closes, as "09:00"; what is missing was not chosen yet. */
  hours: { begin?: string; end?: string };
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

/** What counts while nothing is chosen. */
const USUAL_HOURS = { begin: '09:00', end: '21:00' };

const NO_MOBILE = '缺少有效手机号，请返回上一步填写或保存';

/** The second page of the decoration: notice, hours and delivery. */
export function createShopTrade(decorateMp: string) {
  const mp = decorateMp.trim();
  const { store, isTouched, change, fill } = createPrefilledForm(START);
  const known = createLoad(findOut);
  /** The spans of the day, of which the page shows the first, with what only the platform understands. */
  let slots: readonly DecorateOpenSlot[] = [
    {
      ...{ begin_time: '', end_time: '', deadline: null, pre_order: 1 },
      open_setting_support_days: normalizeDecorateOpenSettingSupportDays(undefined),
    },
  ];
  let shopId: string | number | undefined;

  return { store, known, change, timeOf, chooseTime, save };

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
    shopId = shopIdsOf(record).shopId;
    const told = openSlotsOf(record);
    const [slot] = told;
    if (slot) {
      slots = told;
      const [begin, end] = [slot.begin_time, slot.end_time].map((time) => time.padStart(5, '0'));
      fill({ hours: { begin, end } });
    }
    fill({
      announcement: announcementOf(record) || undefined,
      selfDelivery: triBool01(selfDeliveryOf(record), false),
      threshold: thresholdAmountOf(record) || undefined,
      ...(fulfilmentModesOf(record) ?? modesByFlags(record)),
    });
  }

  /** In minutes after midnight. */
  function timeOf(end: HoursEnd): number {
    return parseHHmm(store.getState().hours[end] ?? USUAL_HOURS[end]) ?? 0;
  }

  /** Answers whether the time was taken: a shop closes after it has opened, on the same day. */
  function chooseTime(end: HoursEnd, time: number): boolean {
    const isInOrder = end === 'begin' ? time < timeOf('end') : timeOf('begin') < time;
    if (isInOrder) change({ hours: { ...store.getState().hours, [end]: formatHHmm(time) } });
    else showTip('提示', '开始时间需早于结束时间');
    return isInOrder;
  }

  /** Calls back once the page is saved, and waits for what that leads to. */
  async function save(onSaved: () => unknown): Promise<void> {
    const trade = store.getState();
    const fault = isCnMobile11(mp) ? faultOf(trade, isTouched('threshold')) : NO_MOBILE;
    if (fault) {
      showRefusal('保存失败', fault);
      return;
    }
    await savePage(async () => {
      if ((await takeNewest(mp, take)) && (await send(store.getState()))) await onSaved();
    });
  }

  function send({ announcement, hours, selfDelivery, threshold, ...modes }: ShopTrade) {
    const fields = {
      mp,
      // Also an empty one, which takes the old one away.
      ...(isTouched('announcement') && { announcement: announcement.trim() }),
      delivery_type: selfDelivery ? 1 : 0,
      threshold_amount: isTouched('threshold') ? typedAmount(threshold) : threshold,
      is_self_take_new: buildDecorateIsSelfTakeNew(modes),
    };
    return act({
      on: DECORATION,
      async send() {
        // Who only looks through the page keeps all hours that there are.
        if (!isTouched('hours')) return postMerchantSettleDecorateSave(fields);
        const week = await findWeek();
        if (!week.success) return week;
        if (week.data) {
          const saved = await postMerchantSettleDecorateSave(fields);
          return saved.success ? storeHours(week.data) : saved;
        }
        return postMerchantSettleDecorateSave({
          ...fields,
          shop_open_setting: withSpan(slots, hours),
        });
      },
      refused: '保存失败',
      unsure: '网络异常，请重试',
    });
  }

  /**
   * The week of a running shop that has other hours on other days, or none: the save of this page would make
   * them all alike. Only the days that the page shows change.
   */
  async function findWeek(): Promise<ApiResult<StoredHours | undefined>> {
    askAccountAnew();
    const answer = await readAccount();
    // Who is opening their first shop may have no account yet.
    if (!answer.success) return answer.kind && (await getToken()) ? answer : NO_WEEK;
    const { groups, ...rest } = storedHours(answer.data);
    const [shown, ...others] = groups;
    const isPartOfWeek = shown && ![0, 7].includes(shown.week_ids.length);
    if (!isPartOfWeek || shopIdsIn(answer.data).shopId !== shopId) return NO_WEEK;
    const shop_open_setting = withSpan(shown.shop_open_setting, store.getState().hours);
    return {
      success: true,
      data: { ...rest, groups: [{ ...shown, shop_open_setting }, ...others] },
    };
  }
}

const NO_WEEK = { success: true, data: undefined } as const;

/** The spans of a day with a new first one. A shop that opens again in the evening goes on doing so. */
function withSpan<Slot extends Pick<DecorateOpenSlot, 'begin_time' | 'end_time'>>(
  [first, ...later]: readonly Slot[],
  { begin = USUAL_HOURS.begin, end = USUAL_HOURS.end }: ShopTrade['hours'],
): Slot[] {
  const isLater = ({ begin_time }: Slot) => (parseHHmm(begin_time) ?? 0) >= (parseHHmm(end) ?? 0);
  return [{ ...(first as Slot), begin_time: begin, end_time: end }, ...later.filter(isLater)];
}

function faultOf(
  { hours, threshold, delivery, pickUp, dineIn }: ShopTrade,
  isTyped: boolean,
): string | undefined {
  if (!hours.begin || !hours.end) return '请选择营业时段';
  if (isTyped ? typedAmount(threshold) === undefined : !threshold) return '请填写起送价';
  if (!delivery && !pickUp && !dineIn) return '请至少选择一种配送方式';
  return undefined;
}

const announcementOf = trimmedText('announcement', 'content');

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
