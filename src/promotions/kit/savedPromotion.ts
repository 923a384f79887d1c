import { createStore } from 'zustand/vanilla';
import {
  shopPromotionDraftDetailGet,
  shopPromotionDraftList,
} from '../../api/promotions/shopPromotions';
import type { StoredPromotion } from '../../api/promotions/storePromotion';
import type { ApiRecord } from '../../api/values';
import type { ApiResult } from '../../net/answer';
import { createNewcomers } from '../../records/newcomers';
import { takeShopTicket } from '../../session/appEvents';
import { act } from '../../ui/act';
import { showRefusal } from '../../ui/dialogs';
import { createLatest } from '../../util/latest';
import type { ShopActivityDetail } from './mergeShopActivityDetailPayload';
import { flatSavedPromotion } from './savedDetail';

/** Opens a form on something saved: a promotion to change or to copy, or a draft to go on with. */
export interface PromotionEditHandOff {
  mode: 'edit' | 'copy' | 'draft';
  promotionId: string;
}

/** "12" for group-buys, "1" for both kinds of time-limited promotions. */
export type DraftType = '1' | '12';

interface SavedPromotionState {
  /** Whose values the fields hold; nothing for a promotion that is new. */
  handOff?: PromotionEditHandOff;
  /** It was picked from the form's own drafts, and back leads to them. */
  isPicked: boolean;
  /** What is on its way: what the form was opened on, or a picked draft. */
  load?: 'initial' | 'draft' | 'failed';
  areDraftsOpen: boolean;
  /** As which draft the form was saved since it holds these values. */
  savedDraftId: string;
}

interface SavedPromotionOptions {
  initial?: PromotionEditHandOff;
  /** The merchant came for the drafts: they lie over the form at once. */
  opensDrafts?: boolean;
  /** Puts what was saved into the fields. Late, it asks `isWanted` first. */
  fill: (saved: ShopActivityDetail, isWanted: () => boolean) => void | Promise<void>;
}

export type SavedPromotion = ReturnType<typeof createSavedPromotion>;

/**
 * Which saved promotion a form works on, so that nothing is ever saved over another: the form takes
 * on a promotion's name together with its values, and a draft that cannot be read is not opened.
 */
export function createSavedPromotion({
  initial,
  opensDrafts = false,
  fill,
}: SavedPromotionOptions) {
  const store = createStore<SavedPromotionState>(() => ({
    handOff: initial,
    isPicked: false,
    load: initial && 'initial',
    areDraftsOpen: opensDrafts,
    savedDraftId: '',
  }));
  const { getState, setState } = store;
  const loads = createLatest();
  /** The fields hold other values than before: what is told late about those is not about these. */
  const fillings = createLatest();
  /** Not before they are may the fields be saved. */
  let areFieldsFilled = !initial;

  return {
    store,
    start,
    openInitial,
    pickDraft,
    openDrafts: () => setState({ areDraftsOpen: true }),
    closeDrafts: () => setState({ areDraftsOpen: false }),
    back,
    saveDraft,
    promotionId: () => promotionIdForApiBody(getState()),
  };

  /** Loads what the form was opened on. The returned function stops it. */
  function start(): () => void {
    void openInitial();
    return loads.drop;
  }

  /** What a page shows of a promotion lacks its limits: saved from that, it would have none. */
  async function openInitial(): Promise<void> {
    if (!initial) return;
    areFieldsFilled = false;
    setState({ load: 'initial' });
    const { saved, reason, isWanted } = await read(initial);
    if (!isWanted()) return;
    if (saved) await fill(saved, isWanted);
    if (!isWanted()) return;
    areFieldsFilled = saved !== undefined;
    fillings.drop();
    setState({ load: saved ? undefined : 'failed', savedDraftId: '' });
    if (!saved) showRefusal('活动数据加载失败', reason);
  }

  async function pickDraft(promotionId: string): Promise<void> {
    const handOff: PromotionEditHandOff = { mode: 'draft', promotionId };
    setState({ areDraftsOpen: false, load: 'draft' });
    const { saved, reason, isWanted } = await read(handOff);
    if (saved && isWanted()) await fill(saved, isWanted);
    if (!isWanted()) return;
    if (saved) {
      areFieldsFilled = true;
      fillings.drop();
      setState({ handOff, isPicked: true, load: undefined, savedDraftId: '' });
    } else {
      returnToDrafts();
      showRefusal('草稿加载失败', reason);
    }
  }

  /** From then on it is that draft that is saved and published. */
  function saveDraft(
    { on, type, name }: { on: string; type: DraftType; name: string },
    /** Asks for `promotionId` only when it is called. */
    send: () => Promise<ApiResult<StoredPromotion>>,
  ): Promise<boolean> {
    let areFieldsTheSame = () => false;
    const drafts = createNewcomers(
      () => shopPromotionDraftList({ promotion_type: type, page: 1, page_size: 100 }),
      ({ promotion_id }) => promotion_id,
    );
    return act({
      on,
      button: 'draft',
      send() {
        areFieldsTheSame = fillings.take();
        return promotionIdForApiBody(getState()) ? send() : drafts.sendAfterLook(send);
      },
      // One that has its id is saved over, which does no harm twice.
      wasDone: promotionIdForApiBody(getState()) ? undefined : wasStored,
      done: '保存成功',
      refused: '保存失败',
      onDone: takeId,
    });

    async function wasStored(isPressedAgain: boolean) {
      const found = await drafts.find((draft) => draft.promotion_name === name);
      if (!found) return found;
      const stored = { promotionId: found.data.promotion_id };
      if (!isPressedAgain) return { data: stored };
      takeId(stored);
      return false;
    }

    function takeId(stored?: StoredPromotion): void {
      const savedDraftId = stored?.promotionId;
      if (savedDraftId && areFieldsTheSame()) setState({ savedDraftId });
    }
  }

  async function read({ mode, promotionId }: PromotionEditHandOff) {
    const isNewest = loads.take();
    const isSameShop = takeShopTicket();
    const { data, message = '' } = await shopPromotionDraftDetailGet({
      promotion_id: promotionId,
      type: mode === 'copy' ? '1' : '0',
    });
    return {
      saved: data && isFilled(data) ? flatSavedPromotion(data) : undefined,
      reason: reasonOf(message),
      isWanted: () => isNewest() && isSameShop(),
    };
  }

  /** From a draft back to the drafts, else out of the form. */
  function back(close: () => void): void {
    const { isPicked, load } = getState();
    if (load === 'draft') {
      returnToDrafts();
    } else if (isPicked) {
      setState({ handOff: initial, isPicked: false });
      // The draft's values must not be saved over the promotion that the merchant came to change.
      if (initial?.mode === 'edit') areFieldsFilled = false;
      returnToDrafts();
    } else {
      close();
    }
  }

  function returnToDrafts(): void {
    loads.drop();
    setState({ load: undefined, areDraftsOpen: true });
    if (!areFieldsFilled) void openInitial();
  }
}

/** The promotion or draft that a form saves to; nothing for a new one. A copy is a new one. */
function promotionIdForApiBody({
  handOff,
  savedDraftId,
}: Pick<SavedPromotionState, 'handOff' | 'savedDraftId'>): string | undefined {
  const own = handOff?.mode === 'copy' ? '' : handOff?.promotionId.trim();
  return own || savedDraftId || undefined;
}

/** Drafts of an old version of the app cannot be read any more. */
function reasonOf(message: string): string {
  return /specification|Undefined array key/.test(message)
    ? '该草稿在服务端存的数据缺少商品规格等字段，无法拉取详情（多为旧版保存导致）。请在「我的活动」— 草稿列表中删除该条后重新创建；删除后用当前版本保存即可正常打开。'
    : message.trim() || '加载失败';
}

function isFilled(record: ApiRecord): boolean {
  return Object.keys(record).length > 0;
}
