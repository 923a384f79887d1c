import { createStore } from 'zustand/vanilla';
import type { PromotionActConfig } from '../../api/promotions/promotionActConfig';
import {
  createShopGroupActivity,
  type ShopGroupActivityBody,
  saveShopGroupActivityDraft,
} from '../../api/promotions/storePromotion';
import { act } from '../../ui/act';
import { showTip } from '../../ui/dialogs';
import { changedAt, withoutAt } from '../../util/listParts';
import { leadingInt } from '../../util/numbers';
import { isBlank } from '../../util/text';
import { typedAmount, typedCount } from '../../util/typed';
import { confirmPublishing } from '../kit/confirmPublishing';
import { detailFirstString } from '../kit/detailText';
import type { ShopActivityDetail } from '../kit/mergeShopActivityDetailPayload';
import { basicsBody, basicsFault, type PromotionBasics, savedBasics } from '../kit/promotionBasics';
import { cycleFault } from '../kit/promotionCycle';
import type { PublishHost } from '../kit/promotionFormHost';
import {
  NOTHING_CHOSEN,
  offeredOptions,
  PARTNER_OPTIONS,
  pickerSelectedTitle,
  TERMINAL_OPTIONS,
  VALID_TIME_OPTIONS,
} from '../kit/promotionOptions';
import { publishOnce, titleOf } from '../kit/publishOnce';
import type { ShopCreateOutcome } from '../kit/ShopCreateSuccessLayer';
import { BLANK_TIER, type GroupTier, parseGroupSlotsFromDetail } from '../kit/savedDetail';
import { createSavedPromotion } from '../kit/savedPromotion';
import type { PromotionEditHandOff } from '../kit/storedPromotion';
import { typedNumber } from '../kit/typedNumber';

interface GroupBuyValues extends PromotionBasics {
  /** Where it counts, and for whom. */
  terminal: string;
  partner: string;
  /** Hours in which a group has to fill up; empty for the first on offer. */
  validTime: string;
  /** Never empty. */
  tiers: readonly GroupTier[];
}

export interface GroupBuyState extends GroupBuyValues {
  isAgreed: boolean;
  config?: PromotionActConfig;
  /** Set once the promotion is published. */
  outcome?: ShopCreateOutcome;
}

interface GroupBuyOptions extends PublishHost {
  initial?: PromotionEditHandOff;
  opensDrafts?: boolean;
}

export type GroupBuyForm = ReturnType<typeof createGroupBuyForm>;

export function createGroupBuyForm({ onSuccess, isShown, ...opening }: GroupBuyOptions) {
  const store = createStore<GroupBuyState>(() => ({
    ...valuesOf({}),
    isAgreed: false,
  }));
  const { getState, setState } = store;
  const saved = createSavedPromotion({
    ...opening,
    isShown,
    type: '12',
    fill(detail) {
      // For whom it counts, the page before did not know.
      const isWhole = detail !== opening.initial?.shown;
      const audience = !isWhole && { terminal: '', partner: '' };
      setState({ ...valuesOf(detail), ...audience, isAgreed: false });
    },
    bodyOf: (detail) => bodyOf({ ...getState(), ...valuesOf(detail) }),
  });

  return {
    store,
    saved,
    change: (change: Partial<GroupBuyState>) => setState(change),
    addTier: () => setState({ tiers: [...getState().tiers, BLANK_TIER] }),
    removeTier: (index: number) => setState({ tiers: withoutAt(getState().tiers, index) }),
    changeTier: (index: number, change: Partial<GroupTier>) =>
      setState({ tiers: changedAt(getState().tiers, index, change) }),
    saveDraft,
    confirm,
    publish,
  };

  async function saveDraft(): Promise<void> {
    const form = getState();
    const fault = draftFault(form);
    if (fault) showTip('', fault);
    else await saved.saveDraft(bodyOf(form), saveShopGroupActivityDraft);
  }

  function confirm(): void {
    const form = getState();
    const fault = draftFault(form) ?? publishFault(form);
    if (fault) showTip('', fault);
    else confirmPublishing(form.tiers.filter(isComplete).some(isHalfPrice), publish);
  }

  async function publish(): Promise<void> {
    const form = getState();
    const isChange = saved.store.getState().handOff?.mode === 'edit';
    const body = bodyOf(form);
    await act({
      on: saved.on(),
      ...publishOnce(
        { ...body, type: '12', isChange },
        () => saved.send(body, publishGroupBuy),
        isShown,
      ),
      refused: isChange ? '保存失败' : '创建失败',
      onDone(stored) {
        onSuccess(titleOf({ ...body, type: '12' }));
        setState({ outcome: { ...stored, promotionType: '12' } });
      },
    });
  }
}

/** The fields of a saved promotion; of a new one where nothing was saved. */
function valuesOf(detail: ShopActivityDetail): GroupBuyValues {
  const first = (...names: string[]) => detailFirstString(detail, names);
  return {
    ...savedBasics(detail),
    terminal: first('terminal') || '0',
    partner: first('partner') || '0',
    validTime: first('valid_time', 'validTime'),
    tiers: parseGroupSlotsFromDetail(detail),
  };
}

/** What there is to choose from. */
export function groupBuyOptions(config?: PromotionActConfig) {
  return {
    terminal: offeredOptions(config?.terminal_list, TERMINAL_OPTIONS),
    partner: offeredOptions(config?.partner_list, PARTNER_OPTIONS),
    validTime: offeredOptions(config?.valid_time, VALID_TIME_OPTIONS),
  };
}

export function validTimeOf({ validTime, config }: GroupBuyState): string {
  return validTime.trim() || groupBuyOptions(config).validTime[0]?.value || '24';
}

/** What keeps it from being saved at all, as the merchant reads it. */
function draftFault(form: GroupBuyState): string | undefined {
  const { terminal, partner, config } = form;
  const options = groupBuyOptions(config);
  const fault = basicsFault(form);
  if (fault) return fault;
  if (!form.tiers.every(isReadable)) return '请输入有效数字';
  if (pickerSelectedTitle(options.terminal, terminal) === NOTHING_CHOSEN) {
    return '请选择活动覆盖平台范围';
  }
  if (pickerSelectedTitle(options.partner, partner) === NOTHING_CHOSEN) return '请选择参与人群';
  return undefined;
}

/** What keeps it from being published besides. */
function publishFault({ cycle, tiers, isAgreed }: GroupBuyState): string | undefined {
  const fault = cycleFault(cycle);
  if (fault) return fault;
  if (!tiers.some(isComplete)) return '请选择促销档位';
  return isAgreed ? undefined : '请同意商家自营销协议';
}

function isComplete({ number, discount }: GroupTier): boolean {
  return !isBlank(number) && !isBlank(discount);
}

function isStarted({ number, discount }: GroupTier): boolean {
  return !isBlank(number) || !isBlank(discount);
}

/** What is blank may be filled in later. */
function isReadable({ number, discount }: GroupTier): boolean {
  return (
    (isBlank(number) || typedCount(number) !== undefined) &&
    (isBlank(discount) || typedAmount(discount) !== undefined)
  );
}

function isHalfPrice({ discount }: GroupTier): boolean {
  return (typedNumber(discount) ?? 100) <= 50;
}

function bodyOf(form: GroupBuyState): ShopGroupActivityBody {
  const { terminal, partner, tiers } = form;
  return {
    ...basicsBody(form),
    terminal: leadingInt(terminal) ?? 0,
    partner: leadingInt(partner) ?? 0,
    valid_time: validTimeOf(form),
    promotion_slot: tiers.filter(isStarted).map(({ number, discount }) => ({
      number: String(typedCount(number) ?? number.trim()),
      discount: typedAmount(discount) ?? discount.trim(),
    })),
  };
}

/** A tier that lacks one of its numbers is kept in a draft only. */
function publishGroupBuy(body: ShopGroupActivityBody) {
  return createShopGroupActivity({
    ...body,
    promotion_slot: body.promotion_slot.filter(isComplete),
  });
}
