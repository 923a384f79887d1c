import { createStore } from 'zustand/vanilla';
import { resolveApplicantMp } from '../../api/accounts/accountRoles';
import {
  mapSettleOpenProgressToLocalSnapshot,
  type SettleOpenProgress,
} from '../../api/application/openingProgress';
import { given, recordReader } from '../../api/read';
import { onlyRecordOf } from '../../api/values';
import type { ApiResult } from '../../net/answer';
import {
  postMerchantSettleDecorateInfo,
  postSettleOpenProgress,
  rememberShopOf,
} from '../../net/currentShop';
import { createLoad } from '../../records/load';
import { shopChanged } from '../../session/appEvents';
import {
  type HubSource,
  navigateAfterStoreHubDismiss,
  navigateFromStoreProgress,
  prepareStandaloneGoodsManagement,
  prepareStandaloneSettleMaterials,
  prepareStandaloneSettlementManagement,
  prepareStandaloneShopDecoration,
  prepareStandaloneShopDelivery,
  type StoreProgressTask,
} from '../../session/navigationBus';
import {
  countDone,
  getStoreOpeningProgress,
  patchStoreOpeningProgress,
} from '../../session/storeOpeningProgress';
import { enterShopOf } from '../../shop/enterShop';
import { atMost } from '../../util/atMost';
import { createLatest } from '../../util/latest';
import { together } from '../../util/together';
import type { OpeningProgress } from './openingTasks';

/** Keeps a task for a shell that does not exist yet: it opens the task once it is built. */
const PREPARE: Record<StoreProgressTask, () => void> = {
  settleMaterials: prepareStandaloneSettleMaterials,
  storeDecoration: prepareStandaloneShopDecoration,
  goods: prepareStandaloneGoodsManagement,
  settlement: prepareStandaloneSettlementManagement,
  delivery: prepareStandaloneShopDelivery,
};

/** So long does a task wait to hear which shop it is for. */
const PATIENCE_MS = 3000;

/**
 * The merchant leaves the hub. They go on where they wanted `to`, unless their application needs them. Where
 * `goOn` answers false, they stay after all.
 */
export type LeaveHub = (goOn?: () => Promise<boolean>, to?: StoreProgressTask | 'tabs') => unknown;

interface HubInputs {
  /** The applicant, where the hub's owner knows them. */
  progressMp?: string;
  /** Where going back leads. */
  source: HubSource;
  onLeave: LeaveHub;
}

/** The way from an accepted application to an open shop. */
export function createOpeningHub({ progressMp, source, onLeave }: HubInputs) {
  const progress = createLoad(findProgress);
  /** Where the merchant is being led: to a task, or to the tabs. */
  const store = createStore<{ opening?: StoreProgressTask | 'tabs' }>(() => ({}));
  const presses = createLatest();

  return {
    progress,
    store,
    start,
    load,
    openTask,
    enterHome,
    goBack,
    dismiss,
  };

  /**
   * The hub stays while another shop is opened behind it, and what was asked before that has no answer: then
   * it asks again. The returned function ends it, as for a link: what was still being opened leads nowhere.
   */
  function start(): () => void {
    void load();
    return together(shopChanged.listen(load), presses.drop);
  }

  /** What this phone remembers stands there until the platform has answered. */
  async function load(): Promise<void> {
    const local = await getStoreOpeningProgress();
    if (!progress.store.getState().data && countDone(local) > 0) progress.set({ local });
    await progress.load();
  }

  async function findProgress(): Promise<ApiResult<OpeningProgress>> {
    const mobile = await resolveApplicantMp(progressMp);
    const answer: ApiResult = mobile.data
      ? await rememberShopOf(postSettleOpenProgress(mobile.data))
      : mobile;
    const service: SettleOpenProgress | undefined = onlyRecordOf(answer.data, readProgress);
    if (service) await patchStoreOpeningProgress(mapSettleOpenProgressToLocalSnapshot(service));
    // The owner of a running shop may never have applied: that refusal keeps them from none of its tasks.
    if (!answer.success && answer.kind) return answer;
    return { success: true, data: { service, local: await getStoreOpeningProgress() } };
  }

  function openTask(task: StoreProgressTask): Promise<void> {
    return leave(task, () => {
      PREPARE[task]();
      navigateFromStoreProgress(task);
    });
  }

  /** What names the shop that is being opened. Without an answer in time it is what the hub itself was told. */
  async function findTaskShop(): Promise<unknown> {
    const told = await atMost(PATIENCE_MS, askForTaskShop());
    return told ?? progress.store.getState().data?.service;
  }

  async function askForTaskShop(): Promise<unknown> {
    const { data: mobile } = await resolveApplicantMp(progressMp);
    return mobile && (await rememberShopOf(postMerchantSettleDecorateInfo(mobile))).data;
  }

  function enterHome(): Promise<void> {
    return leave('tabs', () => navigateFromStoreProgress('home'));
  }

  function goBack(): Promise<void> {
    return leave('tabs', () => navigateAfterStoreHubDismiss(source));
  }

  /** The hub does not open by itself any more. */
  function dismiss(): Promise<void> {
    return leave('tabs', async () => {
      await patchStoreOpeningProgress({ onboardingHubDismissed: true });
      navigateAfterStoreHubDismiss(source);
    });
  }

  /**
   * The last press counts: who goes back while a task is still being opened is led nowhere else. Which shop the
   * task is for is asked while the owner of the hub looks at the application: nobody waits for one after the other.
   */
  async function leave(opening: StoreProgressTask | 'tabs', goOn: () => unknown): Promise<void> {
    const isLatest = presses.take();
    store.setState({ opening });
    const isOfShop = opening !== 'tabs' && opening !== 'settleMaterials';
    const taskShop = isOfShop ? findTaskShop() : undefined;
    await onLeave(async () => {
      const info = await taskShop;
      const isReady = isLatest() && (await enterShopOf(info, isLatest)) && isLatest();
      if (isReady) await goOn();
      return isReady;
    }, opening);
    if (isLatest()) store.setState({ opening: undefined });
  }
}

const readProgress = recordReader({
  tasks: given('tasks'),
  overall_percent: given('overall_percent'),
  shop_id: given('shop_id'),
});
