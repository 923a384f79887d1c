import { createStore } from 'zustand/vanilla';
import { parseSettleInfoPayload, type SettleInfoDraft } from '../../api/application/application';
import {
  parseSettleApplicationIdFromPayload,
  postMerchantSettleSave,
} from '../../api/application/settleSave';
import { type ApiRecord, asApiRecord, numFromApi } from '../../api/values';
import { clearOnboardingSettleMp, setOnboardingSettleMp } from '../../session/applicant';
import { applyOnboardingDecorationChainCompleted } from '../../session/storeOpeningProgress';
import { act } from '../../ui/act';
import { mayReplace, showTip } from '../../ui/dialogs';
import { createPages, type Way } from '../../ui/pages';
import { quietly } from '../../util/quietly';
import { isCnMobile11 } from '../../util/text';
import { mergeInfoDraftWithSaveFields } from './draft';
import {
  type Applicant,
  findOpened,
  type OpenApplication,
  type Opened,
  openApplication,
} from './openApplication';
import {
  type Beginning,
  firstStack,
  inferFarthestFromSettleInfoDraft,
  navigationStackForPostEntitySettleStage,
  type OnboardingStepId,
  stackAfterEntityVerified,
} from './steps';

export interface WizardInputs extends Beginning {
  /** 2: a merchant; 6: a service provider. */
  initialSettleTypeFromLogin?: 2 | 6 | null;
  /** Goes back from the first step. */
  onClose: () => void;
  /** The last step was done. */
  onCompleteToStoreProgress: (applicant: { mp: string; isVerified?: true }) => void;
}

export type Step = { name: OnboardingStepId };

interface WizardState {
  type: 2 | 6;
  /** The application as it stands, with all that was saved. */
  settleInfoDraft: SettleInfoDraft;
  /** The applicant's mobile, once it is proved. */
  settleMp: string;
  settleApplicationId: number | null;
  /** The mobile for whose shop the decoration pages work. */
  decorateMp: string;
}

/** Names the saves of an application for `useActing`. */
export const applicationOf = (mp: string) => `application of ${mp}`;

const NOT_SAVED = '保存失败，请稍后重试';
/** To try again does no harm: a step that is saved twice replaces itself. */
const NO_ANSWER = '网络异常，请重试';

/**
 * An application for a shop: which steps are open, what was saved, and the hand-over once it is through.
 * The steps know nothing of it: each gets what it begins with and gives what the applicant made of it.
 * They act through the `way` of their page, so that an answer for a step that was left leads nowhere.
 */
export function createWizard(inputs: WizardInputs) {
  const { loggedInResume, treatStage5AsContinueEditing = false } = inputs;
  const steps = createPages(...firstStack(inputs).map(stepOf));
  const store = createStore<WizardState>(() => {
    const settleInfoDraft = asApiRecord(loggedInResume?.infoDraft);
    return {
      type: typeOf(settleInfoDraft.type) ?? inputs.initialSettleTypeFromLogin ?? 2,
      settleInfoDraft,
      settleMp: loggedInResume?.mp.trim() ?? '',
      settleApplicationId: parseSettleApplicationIdFromPayload(settleInfoDraft),
      decorateMp: '',
    };
  });
  const { getState, setState } = store;
  /** Gone once the merchant has agreed to replace what was never seen. */
  let unread = loggedInResume?.unread;

  return {
    steps,
    store,
    start,
    goBack,
    apply,
    save,
    keepUnsaved,
    keepDraft: (settleInfoDraft: SettleInfoDraft) => setState({ settleInfoDraft }),
    keepDecorateMp: (decorateMp: string) => setState({ decorateMp }),
    finishRealname,
    finishDecoration,
  };

  /** The returned function ends the wizard: late answers then lead nowhere. */
  function start(): () => void {
    // An application that goes on here is found again after the phone has ended the app.
    if (!loggedInResume) quietly(clearOnboardingSettleMp);
    if (steps.store.getState().length === 0) handOver(getState().settleMp);
    return steps.close;
  }

  /** One step back; from the first one, out of the wizard. */
  function goBack(): void {
    const [first, ...others] = steps.store.getState();
    if (others.length > 0) others.at(-1)?.way.back();
    else if (first) inputs.onClose();
  }

  /** Opens the application of whoever has proved their mobile, and goes on where it stands. */
  async function apply(
    way: Way<Step>,
    { phone, captcha, ...invitation }: Applicant,
  ): Promise<void> {
    if (!way.isHere()) return;
    const { type, settleMp, settleInfoDraft } = getState();
    const mp = phone.trim();
    const isAnother = settleMp !== '' && settleMp !== mp;
    const opening = {
      applicant: { phone: mp, captcha: captcha.trim(), ...invitation },
      type,
      draft: isAnother ? {} : settleInfoDraft,
    };
    await act<Opened>({
      on: `opening the application of ${mp}`,
      send: () => openApplication(opening),
      wanted: Object.values(opening.applicant).join(' '),
      wasDone: () => findOpened(opening),
      refused: NOT_SAVED,
      unsure: NO_ANSWER,
      onDone(opened) {
        if (!opened || !way.isHere()) return;
        if (opened === 'approved') quietly(() => finishOpening(way, mp));
        else goOnWith(mp, opened);
      },
    });
  }

  function goOnWith(mp: string, { draft, id, stage, ...told }: OpenApplication): void {
    const { settleMp, settleApplicationId } = getState();
    // What this applicant was shown before is known, whatever comes now.
    if (settleMp !== mp || unread) ({ unread } = told);
    setState({
      settleMp: mp,
      settleInfoDraft: draft,
      settleApplicationId: id ?? (settleMp === mp ? settleApplicationId : null),
    });
    if (stage === 5 && !treatStage5AsContinueEditing) {
      handOver(mp);
      return;
    }
    quietly(() => setOnboardingSettleMp(mp));
    const stack =
      stage === 5
        ? (['store'] as const)
        : (navigationStackForPostEntitySettleStage(stage) ??
          stackAfterEntityVerified(inferFarthestFromSettleInfoDraft(draft)));
    steps.show(...stack.map(stepOf));
  }

  /** Saves what a step gave, and opens the next one. Answers whether it was saved. */
  async function save(
    way: Way<Step>,
    fields: ApiRecord,
    next?: OnboardingStepId,
  ): Promise<boolean> {
    const { settleMp: mp } = getState();
    if (unread && Object.keys(fields).length > 0) {
      if (!(await mayReplace({ ...unread, blank: fields }))) return false;
      unread = undefined;
    }
    // The photos of a step may still have been on their way when it was left.
    if (!way.isHere()) return false;
    return act({
      on: applicationOf(mp),
      fault: isCnMobile11(mp) ? undefined : '请先完成并保存手机号信息',
      send: () => postMerchantSettleSave({ mp, ...fields }),
      refused: NOT_SAVED,
      unsure: NO_ANSWER,
      onDone(answer) {
        setState((state) => ({
          settleApplicationId:
            parseSettleApplicationIdFromPayload(answer) ?? state.settleApplicationId,
          settleInfoDraft: {
            ...mergeInfoDraftWithSaveFields(state.settleInfoDraft, fields),
            ...asApiRecord(parseSettleInfoPayload(answer)),
          },
        }));
        if (next) way.open(stepOf(next));
      },
    });
  }

  /** Who goes back to look at an earlier step finds what they had done when they return. */
  function keepUnsaved(step: OnboardingStepId, fields: ApiRecord): void {
    const isStillOpen = steps.store.getState().some(({ page }) => page.name === step);
    if (isStillOpen) return;
    setState(({ settleInfoDraft }) => ({
      settleInfoDraft: mergeInfoDraftWithSaveFields(settleInfoDraft, fields),
    }));
  }

  function finishRealname(way: Way<Step>): void {
    if (!way.isHere()) return;
    const { settleMp } = getState();
    if (isCnMobile11(settleMp)) handOver(settleMp, true);
    else showTip('提示', '请先完成并保存手机号');
  }

  async function finishDecoration(way: Way<Step>): Promise<void> {
    if (await save(way, {})) await finishOpening(way, getState().settleMp);
  }

  /** Nothing of the application is left to do, and the store-opening hub shall know. */
  async function finishOpening(way: Way<Step>, mp: string): Promise<void> {
    if (!way.isHere()) return;
    await applyOnboardingDecorationChainCompleted();
    if (way.isHere()) handOver(mp);
  }

  function handOver(mp: string, isVerified?: true): void {
    steps.close();
    inputs.onCompleteToStoreProgress({ mp, isVerified });
  }
}

function stepOf(name: OnboardingStepId): Step {
  return { name };
}

function typeOf(value: unknown): 2 | 6 | undefined {
  const type = numFromApi(value);
  return type === 2 || type === 6 ? type : undefined;
}
