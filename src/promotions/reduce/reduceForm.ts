import { createStore } from 'zustand/vanilla';
import { createShopActivity, type ShopReduceBody } from '../../api/promotions/storePromotion';
import { act } from '../../ui/act';
import { showConfirm, showTip } from '../../ui/dialogs';
import { secondTap } from '../../ui/layers/lastTaps';
import { changedAt, withoutAt } from '../../util/listParts';
import { isBlank } from '../../util/text';
import type { ActivityPeriod } from '../kit/activityPicking';
import { normalizeDateTimeForPromoApi } from '../kit/activityTimes';
import {
  BLANK_SLOT,
  buildReduceTimeSettingValue,
  EVERY_DAY,
  type PromotionCycle,
} from '../kit/promotionCycle';
import type { PublishHost } from '../kit/promotionFormHost';
import { publishOnce, titleOf } from '../kit/publishOnce';
import type { ShopCreateOutcome } from '../kit/ShopCreateSuccessLayer';
import { typedNumber } from '../kit/typedNumber';

/** From how many yuan on an order costs how many less, as typed. */
export interface ReduceTier {
  meet: string;
  cut: string;
}

export interface ReduceFormState {
  name: string;
  period: ActivityPeriod;
  cycle: PromotionCycle;
  /** Never empty. */
  tiers: readonly ReduceTier[];
  isAgreed: boolean;
  /** Set once the promotion is published. */
  outcome?: ShopCreateOutcome;
}

/** Names the publishing for `useActing`. */
export const REDUCE = 'new 满减';

const MAX_TIERS = 4;
const BLANK_TIER: ReduceTier = { meet: '', cut: '' };

export type ReduceForm = ReturnType<typeof createReduceForm>;

export function createReduceForm({ onSuccess, isShown }: PublishHost) {
  const store = createStore<ReduceFormState>(() => ({
    name: '',
    period: { begin: '', end: '' },
    cycle: { ...EVERY_DAY, timeSlots: [BLANK_SLOT] },
    tiers: [BLANK_TIER],
    isAgreed: false,
  }));
  const { getState, setState } = store;
  let refused: ReduceTier | undefined;

  return {
    store,
    change: (change: Partial<ReduceFormState>) => setState(change),
    addTier,
    removeTier,
    changeTier,
    checkTier,
    confirm,
    publish,
  };

  function addTier(): void {
    const { tiers } = getState();
    if (tiers.length < MAX_TIERS) setState({ tiers: [...tiers, BLANK_TIER] });
    else showTip('提示', '梯度至少1个至多4个；已添加的梯度可以删除');
  }

  function removeTier(index: number): void {
    setState({ tiers: withoutAt(getState().tiers, index) });
  }

  function changeTier(index: number, change: Partial<ReduceTier>): void {
    setState({ tiers: changedAt(getState().tiers, index, change) });
  }

  /**
   * Called when a field of a tier is left. It is left by a tap on something else, as the agreement, and a
   * dialog that came before the finger is up would take that tap.
   */
  async function checkTier(index: number): Promise<void> {
    const tier = getState().tiers[index];
    await secondTap();
    if (tier && isShown() && getState().tiers.includes(tier)) refuseTier(tier);
  }

  /** Whether the reduction is higher than the amount, which the merchant reads but once. */
  function refuseTier(tier: ReduceTier): boolean {
    const isRefused = takesTooMuch(amountsOf(tier));
    if (isRefused && tier !== refused) {
      refused = tier;
      showTip('提示', TOO_MUCH, () => changeTier(getState().tiers.indexOf(tier), { cut: '' }));
    }
    return isRefused;
  }

  function confirm(): void {
    // A phone leaves the field only as the question opens.
    if (!getState().tiers.some(refuseTier)) showConfirm('提示', '确定提交吗？', publish);
  }

  async function publish(): Promise<void> {
    const form = getState();
    const fault = faultOf(form);
    if (fault) {
      showTip(fault === TOO_MUCH ? '提示' : '', fault);
      return;
    }
    const body = bodyOf(form);
    await act({
      on: REDUCE,
      ...publishOnce({ ...body, type: '4' }, () => createShopActivity(body), isShown),
      refused: '创建失败',
      onDone(stored) {
        onSuccess(titleOf({ ...body, type: '4' }));
        setState({ outcome: { ...stored, promotionType: '4' } });
      },
    });
  }
}

const TOO_MUCH = '优惠金额不能大于满减金额';

/** What keeps it from being published, as the merchant reads it. Name and cycle are the service's business. */
function faultOf({ period, tiers, isAgreed }: ReduceFormState): string | undefined {
  if (isBlank(period.begin) || isBlank(period.end)) return '请先选择活动时间';
  for (const { meet = 0, cut = 0 } of tiers.map(amountsOf)) {
    if (meet <= 0 || cut <= 0) return '请完善满减梯度';
    if (takesTooMuch({ meet, cut })) return TOO_MUCH;
  }
  return isAgreed ? undefined : '请同意商家自营销协议';
}

function amountsOf({ meet, cut }: ReduceTier) {
  return { meet: typedNumber(meet), cut: typedNumber(cut) };
}

function takesTooMuch({ meet, cut }: { meet?: number; cut?: number }): boolean {
  return meet !== undefined && cut !== undefined && cut > meet;
}

function bodyOf({ name, period, cycle, tiers }: ReduceFormState): ShopReduceBody {
  return {
    promotion_name: name.trim(),
    begin_time: normalizeDateTimeForPromoApi(period.begin),
    end_time: normalizeDateTimeForPromoApi(period.end),
    open_type: cycle.openType,
    time_setting: buildReduceTimeSettingValue(cycle),
    reduce_info: tiers.map(amountsOf).map(({ meet = 0, cut = 0 }, modelCutId) => ({
      meet_price: meet,
      cut_price: cut,
      modelCutId,
    })),
  };
}
