import { createStore } from 'zustand/vanilla';
import { resolveApplicantMp } from '../../api/accounts/accountRoles';
import {
  mapSettleOpenProgressToLocalSnapshot,
  type SettleOpenProgress,
} from '../../api/application/openingProgress';
import { onlyRecordOf } from '../../api/values';
import type { ApiResult } from '../../net/answer';
import {
  persistShopIdsFromDecorateInfo,
  postSettleOpenProgress,
  syncShopContextFromSettleDecorateInfo,
} from '../../net/currentShop';
import { createLoad } from '../../records/load';
import { takeShopTicket } from '../../session/appEvents';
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
import { getShopId } from '../../session/session';
import {
  countDone,
  getStoreOpeningProgress,
  patchStoreOpeningProgress,
} from '../../session/storeOpeningProgress';
import { quietly } from '../../util/quietly';
import { isBlank } from '../../util/text';
import type { OpeningProgress } from './openingTasks';

/** Keeps a task for a shell that does not exist yet: it opens the task once it is built. */
const PREPARE: Record<StoreProgressTask, () => void> = {
  settleMaterials: prepareStandaloneSettleMaterials,
  storeDecoration: prepareStandaloneShopDecoration,
  goods: prepareStandaloneGoodsManagement,
  settlement: prepareStandaloneSettlementManagement,
  delivery: prepareStandaloneShopDelivery,
};

interface HubInputs {
  /** The applicant, where the hub's owner knows them. */
  progressMp?: string;
  /** Where going back leads. */
  source: HubSource;
  /** The merchant leaves the hub. */
  onLeave: () => unknown;
}

/** The way from an accepted application to an open shop. */
export function createOpeningHub({ progressMp, source, onLeave }: HubInputs) {
  const progress = createLoad(findProgress);
  /** The task that is being opened. */
  const store = createStore<{ opening?: StoreProgressTask }>(() => ({}));
  let isLeft = false;

  return { progress, store, load, openTask, enterHome, goBack, dismiss };

  /** What this phone remembers stands there until the platform has answered. */
  async function load(): Promise<void> {
    const local = await getStoreOpeningProgress();
    if (!progress.store.getState().data && countDone(local) > 0) progress.set({ local });
    await progress.load();
  }

  async function findProgress(): Promise<ApiResult<OpeningProgress>> {
    const isSameShop = takeShopTicket();
    const mobile = await resolveApplicantMp(progressMp);
    const answer = mobile ? await postSettleOpenProgress(mobile) : undefined;
    const service: SettleOpenProgress | undefined = onlyRecordOf(answer?.data);
    // After a logout the answer must leave nothing behind for whoever logs in next.
    if (service && isSameShop()) {
      // Who has a shop only looks: to open a task of another one moves them there, a look does not.
      if (isBlank(await getShopId())) await persistShopIdsFromDecorateInfo(service);
      await patchStoreOpeningProgress(mapSettleOpenProgressToLocalSnapshot(service));
    }
    return { success: true, data: { service, local: await getStoreOpeningProgress() } };
  }

  async function openTask(task: StoreProgressTask): Promise<void> {
    if (store.getState().opening) return;
    store.setState({ opening: task });
    if (task !== 'settleMaterials') await enterShop().catch(() => {});
    leave(() => {
      PREPARE[task]();
      navigateFromStoreProgress(task);
    });
  }

  /** A task works for the shop that is being opened, which may be another one than was shown until now. */
  async function enterShop(): Promise<void> {
    const mobile = await resolveApplicantMp(progressMp);
    const context = mobile ? await syncShopContextFromSettleDecorateInfo(mobile) : undefined;
    // Without that answer the hub's own names the shop: its dishes must not go to the other one.
    if (!context?.ok) await persistShopIdsFromDecorateInfo(progress.store.getState().data?.service);
  }

  function enterHome(): void {
    leave(() => navigateFromStoreProgress('home'));
  }

  function goBack(): void {
    leave(() => navigateAfterStoreHubDismiss(source));
  }

  /** The hub does not open by itself any more. */
  async function dismiss(): Promise<void> {
    await patchStoreOpeningProgress({ onboardingHubDismissed: true }).catch(() => {});
    goBack();
  }

  /** Leaves the hub, once: a task that was still being opened does not lead away a second time. */
  function leave(goOn: () => void): void {
    if (isLeft) return;
    isLeft = true;
    goOn();
    quietly(onLeave);
  }
}
