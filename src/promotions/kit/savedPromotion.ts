import { createStore } from 'zustand/vanilla';
import { shopPromotionDraftList } from '../../api/promotions/shopPromotions';
import type { StoredPromotion } from '../../api/promotions/storePromotion';
import { type ApiFailure, type ApiResult, CALLED_OFF, failure, orBlank } from '../../net/answer';
import { createNewcomers } from '../../records/newcomers';
import type { Wanted } from '../../records/sendOnce';
import { readToEdit } from '../../records/underWay';
import { takeShopTicket } from '../../session/appEvents';
import { keptForShop } from '../../session/keptForShop';
import { act } from '../../ui/act';
import { mayReplace, showCustomConfirm, showRefusal, showTip } from '../../ui/dialogs';
import { type Changes, changesSince } from '../../util/changesSince';
import { createLatest } from '../../util/latest';
import { layPromotion, type PromotionBody } from './layPromotion';
import type { ShopActivityDetail } from './mergeShopActivityDetailPayload';
import type { PublishHost } from './promotionFormHost';
import { titleOf } from './publishOnce';
import { type PromotionEditHandOff, readStored, storedPromotion } from './storedPromotion';

/** "12" for group-buys, "1" for both kinds of time-limited promotions. */
export type DraftType = '1' | '12';

interface SavedPromotionState {
  /** Whose values the fields hold; nothing for a promotion that is new. */
  handOff?: PromotionEditHandOff;
  /** It was picked from the form's own drafts, and back leads to them. */
  isPicked: boolean;
  /** What is on its way: what the form was opened on, or a picked draft. */
  load?: 'initial' | 'draft' | 'failed';
  /** Why what it was opened on did not come. */
  failure?: ApiFailure;
  /** Copies what the page before knew of it, which the merchant then completes. */
  goOn?: () => void;
  areDraftsOpen: boolean;
  /** As which draft the form was saved since it holds these values. */
  savedDraftId: string;
}

interface SavedPromotionOptions<Body>
  extends Partial<Pick<PublishHost, 'onViewCreatedActivity' | 'isShown'>> {
  type: DraftType;
  initial?: PromotionEditHandOff;
  /** The merchant came for the drafts: they lie over the form at once. */
  opensDrafts?: boolean;
  /** Puts what was saved into the fields. Late, it asks `isWanted` first. */
  fill: (saved: ShopActivityDetail, isWanted: () => boolean) => void | Promise<void>;
  /** What the form would send for it, if nobody touched the fields. */
  bodyOf: (saved: ShopActivityDetail) => Body;
}

/** For `useActing`: it is being saved as a draft, not published. */
export function isDraftSaved(acting?: Wanted): boolean {
  return String(acting).startsWith(DRAFT);
}

const DRAFT = 'draft ';

/** As far as its page knows it, whatever the form sends. */
export type SavedPromotion = Omit<
  ReturnType<typeof createSavedPromotion<PromotionBody>>,
  'saveDraft' | 'send'
>;

/**
 * Which saved promotion a form works on, so that nothing is ever saved over another: the form takes
 * on the id of a promotion together with its values, and a draft that cannot be read is not opened.
 */
export function createSavedPromotion<Body extends PromotionBody>({
  type,
  initial,
  opensDrafts = false,
  fill,
  bodyOf,
  onViewCreatedActivity,
  isShown = () => false,
}: SavedPromotionOptions<Body>) {
  const store = createStore<SavedPromotionState>(() => ({
    handOff: initial,
    isPicked: false,
    load: initial && 'initial',
    areDraftsOpen: opensDrafts,
    savedDraftId: '',
  }));
  const { getState, setState } = store;
  const loads = createLatest();
  /**
   * What was touched since the fields were filled; nothing for a promotion that is new. Each filling has
   * its own: who saves a draft and picks another one before the answer comes must not get the id of the
   * first for the second, which would then be saved over it.
   */
  let changes: Changes<Body> | undefined;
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
    send,
    on,
    /** What is saved next takes the place of what is there already. */
    isStored,
  };

  /**
   * What the form saves, for `act` and `useActing`. A new promotion goes by its kind: who leaves the form
   * while it is on its way, and begins anew, would make it twice.
   */
  function on(state = getState()): string {
    const promotionId = promotionIdForApiBody(state);
    return promotionId ? storedPromotion(promotionId) : `new promotion ${type}`;
  }

  function isStored(): boolean {
    return promotionIdForApiBody(getState()) !== undefined;
  }

  /** Loads what the form was opened on. The returned function stops it. */
  function start(): () => void {
    void openInitial();
    return loads.drop;
  }

  /**
   * Fills the fields with what the form was opened on. It is read anew, although the page before shows it:
   * that page knows no purchase limits, and a form filled from there would save the promotion without.
   */
  async function openInitial(): Promise<void> {
    if (!initial) return;
    areFieldsFilled = false;
    setState({ load: 'initial' });
    const { answer, isWanted } = await read(initial);
    if (answer.success) {
      await begin(answer.data, isWanted);
    } else if (isWanted()) {
      const { mode, shown } = initial;
      const mayCopy = mode === 'copy' && shown && !answer.kind;
      const goOn = mayCopy ? () => void begin(shown, loads.take()) : undefined;
      setState({ load: 'failed', failure: answer, goOn });
    }
  }

  async function begin(
    saved: ShopActivityDetail,
    isWanted: () => boolean,
    picked?: Pick<SavedPromotionState, 'handOff' | 'isPicked'>,
  ): Promise<void> {
    if (isWanted()) await fill(saved, isWanted);
    if (!isWanted()) return;
    areFieldsFilled = true;
    changes = changesSince(bodyOf(saved), layPromotion);
    setState({ ...picked, load: undefined, savedDraftId: '' });
  }

  async function pickDraft(promotionId: string): Promise<void> {
    const handOff: PromotionEditHandOff = { mode: 'draft', promotionId };
    setState({ areDraftsOpen: false, load: 'draft' });
    const { answer, isWanted } = await read(handOff);
    if (answer.success) {
      await begin(answer.data, isWanted, { handOff, isPicked: true });
    } else if (isWanted()) {
      returnToDrafts();
      showRefusal('草稿加载失败', answer.message);
    }
  }

  /**
   * From then on it is that draft that is saved and published. A new one whose answer was lost goes by its
   * name: whoever saves one of that name next saves over it.
   */
  function saveDraft(
    body: Body,
    sendDraft: (body: Body) => Promise<ApiResult<StoredPromotion>>,
  ): Promise<boolean> {
    const filling = changes;
    let draftId = promotionIdForApiBody(getState());
    const drafts = createNewcomers(
      () => shopPromotionDraftList({ promotion_type: type, page: 1, page_size: 100 }),
      ({ promotion_id }) => promotion_id,
    );
    return act({
      on: on(),
      wanted: DRAFT + body.promotion_name,
      send: () =>
        draftId
          ? sendOver(draftId, filling, body, sendDraft)
          : drafts.sendAfterLook(() => sendDraft(body)),
      // One that has its id is saved over, which does no harm twice.
      wasMade: draftId ? undefined : wasStored,
      takeOver({ promotionId }: StoredPromotion) {
        draftId = promotionId;
      },
      done: '保存成功',
      refused: '保存失败',
      about: titleOf({ ...body, type }),
      onDone({ promotionId = draftId }: StoredPromotion = {}) {
        if (changes !== filling) return;
        changes = changesSince(body, layPromotion);
        if (promotionId) setState({ savedDraftId: promotionId });
      },
    });

    async function wasStored() {
      const found = await drafts.find((draft) => draft.promotion_name === body.promotion_name);
      return found && { data: { promotionId: found.data.promotion_id } };
    }
  }

  /** Sends what was filled in, over the promotion or draft that the form works on. */
  async function send<Answer>(
    typed: Body,
    sendBody: (body: Body) => Promise<ApiResult<Answer>>,
  ): Promise<ApiResult<Answer>> {
    const promotionId = promotionIdForApiBody(getState());
    return promotionId ? sendOver(promotionId, changes, typed, sendBody) : sendBody(typed);
  }

  /**
   * The service takes a promotion as a whole, and somebody may have changed it on another phone since it was
   * opened here: so it is read again, and keeps what nobody touched here.
   */
  async function sendOver<Answer>(
    promotion_id: string,
    touched: typeof changes,
    typed: Body,
    sendBody: (body: Body) => Promise<ApiResult<Answer>>,
  ): Promise<ApiResult<Answer>> {
    const mode = getState().handOff?.mode === 'edit' ? 'edit' : 'draft';
    const stored = orBlank(await readStored({ mode, promotionId: promotion_id }), {});
    // Nothing was sent yet, which `act` needs not look for.
    if (!stored.success && !(await mayReplace(stored))) {
      return stored.blank ? CALLED_OFF : failure(stored.message);
    }
    const body = stored.success && touched ? touched(bodyOf(stored.data), typed) : typed;
    const answer = await sendBody({ ...body, promotion_id });
    if (mode === 'draft') return answer;
    if (answer.success) lostChanges.now.delete(promotion_id);
    if (answer.kind === 'noAnswer') lostChanges.now.add(promotion_id);
    const isRefused = !answer.success && !answer.kind;
    if (!isRefused || !lostChanges.now.has(promotion_id)) return answer;
    // A change that let the promotion begin at once is refused when it is sent again.
    const reason = answer.message?.trim() || '保存失败';
    const doubt = `${titleOf({ ...body, type })}上次的修改可能已保存，请核对`;
    const view = () => onViewCreatedActivity?.(promotion_id, body.type === 2 ? '2' : type);
    // From elsewhere the form leads nowhere any more.
    if (isShown()) showCustomConfirm(reason, doubt, '知道了', '查看活动', view);
    else showTip(reason, doubt);
    return CALLED_OFF;
  }

  async function read(handOff: PromotionEditHandOff) {
    const isNewest = loads.take();
    const isSameShop = takeShopTicket();
    const answer = await readToEdit(storedPromotion(handOff.promotionId), () =>
      readStored(handOff),
    );
    return { answer, isWanted: () => isNewest() && isSameShop() };
  }

  /** From a draft back to the drafts, else out of the form. */
  function back(close: () => void): void {
    const { isPicked, load } = getState();
    if (load === 'draft') {
      returnToDrafts();
    } else if (isPicked) {
      setState({ handOff: initial, isPicked: false });
      // The draft's values must not be saved over what the merchant came to change.
      if (initial && initial.mode !== 'copy') areFieldsFilled = false;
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

/** The promotions of which nobody knows whether their last change was saved. */
const lostChanges = keptForShop(() => new Set<string>());

/** The promotion or draft that a form saves to; nothing for a new one. A copy is a new one. */
function promotionIdForApiBody({
  handOff,
  savedDraftId,
}: Pick<SavedPromotionState, 'handOff' | 'savedDraftId'>): string | undefined {
  const own = handOff?.mode === 'copy' ? '' : handOff?.promotionId.trim();
  return own || savedDraftId || undefined;
}
