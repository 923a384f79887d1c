import { createStore } from 'zustand/vanilla';
import {
  existPromotionCanCreate,
  type ShopActivityItem,
  shopActivityList,
} from '../../api/promotions/shopPromotions';
import type { KnownActivity } from '../../promotions/detail/activityDetail';
import type { PromotionFormHost } from '../../promotions/kit/promotionFormHost';
import type { ShopActivityStatus } from '../../promotions/kit/promotionTypes';
import type { PromotionEditHandOff } from '../../promotions/kit/storedPromotion';
import { createQuestions } from '../../records/questions';
import { createRows } from '../../records/rows';
import { showRefusal, showTip } from '../../ui/dialogs';
import type { PlainPage, Way } from '../../ui/pages';

/** An intro gives way to its form, and so does a detail to the form that changes or copies it. */
export type ActivityPage =
  | PlainPage<'main' | 'reduceIntro' | 'couponIntro' | 'timeIntro' | 'groupIntro'>
  | PlainPage<'reduceForm' | 'couponForm'>
  | ({ name: 'timeForm' } & FormOpening)
  | ({ name: 'groupForm' } & FormOpening)
  | { name: 'detail'; item: KnownActivity };

interface FormOpening {
  initial?: PromotionEditHandOff;
  opensDrafts?: boolean;
}

export interface MyActivitiesState {
  /** Which half of the main page is shown. */
  page: 'create' | 'list';
  status: ShopActivityStatus;
}

export type MyActivities = ReturnType<typeof createMyActivities>;

export const STATUSES: readonly ShopActivityStatus[] = ['7', '8', '9'];

/** The promotions of the shop: where new ones begin, and the lists of those that there are. */
export function createMyActivities() {
  const store = createStore<MyActivitiesState>(() => ({ page: 'create', status: '7' }));
  const { getState, setState } = store;
  const lists = { 7: createList('7'), 8: createList('8'), 9: createList('9') };
  const questions = createQuestions();

  return {
    store,
    /** Whether a promotion of that type may begin. */
    questions,
    lists,
    showCreate: () => setState({ page: 'create' }),
    showList,
    showNewest,
    selectStatus,
    reload,
    takeOut,
    mayBegin,
    hostOf,
    leave,
  };

  function showList(): void {
    questions.drop();
    setState({ page: 'list' });
    void reload();
  }

  /** New promotions stand among those that have not started. */
  function showNewest(): Promise<void> {
    questions.drop();
    setState({ page: 'list', status: '7' });
    return reload();
  }

  /** One that began at once is running already. */
  async function showCreated(promotionId: string): Promise<void> {
    await showNewest();
    const isWaiting = lists[7].store
      .getState()
      .items.some(({ promotion_id }) => promotion_id === promotionId);
    if (!isWaiting && getState().status === '7') selectStatus('8');
  }

  function selectStatus(status: ShopActivityStatus): void {
    if (status === getState().status) return;
    setState({ status });
    if (lists[status].store.getState().items.length === 0) void lists[status].loadFromTop();
  }

  /** Promotions wander from list to list: the others load again when one comes to them. */
  function reload(): Promise<void> {
    const { status } = getState();
    for (const other of STATUSES) if (other !== status) lists[other].clear();
    return lists[status].reload();
  }

  /** It was ended before its time, and is found among the ended ones. */
  function takeOut(promotionId: string): void {
    for (const status of ['7', '8'] as const) {
      const { items } = lists[status].store.getState();
      const row = items.find(({ promotion_id }) => promotion_id === promotionId);
      if (row) lists[status].remove(activityKey(row));
    }
    void reload();
  }

  /** Asks the service first. The answer says and opens nothing for a merchant who has gone on meanwhile. */
  async function mayBegin(promotionType: '4' | '6', { isHere }: Way<ActivityPage>) {
    const answer = await questions.ask(promotionType, () => existPromotionCanCreate(promotionType));
    if (!answer || !isHere()) return false;
    if (!answer.success) showRefusal('请求失败', answer.message);
    else if (!answer.data) showTip('', '暂不可创建该类活动');
    return answer.success && answer.data;
  }

  /** What a form tells the panel: that it was closed, or that its promotion was made. */
  function hostOf({ back, isHere, replace }: Way<ActivityPage>): PromotionFormHost {
    return {
      onClose: back,
      onSuccess(title) {
        void reload();
        // Who has left the form does not see it say so, and might make the promotion again.
        if (!isHere()) showTip(title, '活动创建完成');
      },
      isShown: isHere,
      onSuccessBackHome: () => setState({ page: 'create' }),
      onViewCreatedActivity(promotion_id, promotion_type) {
        void showCreated(promotion_id);
        // A coupon is seen well enough in the list.
        if (promotion_type !== '6') {
          replace({ name: 'detail', item: { promotion_id, promotion_type } });
        }
      },
    };
  }

  function leave(): void {
    questions.drop();
    setState({ page: 'create' });
  }
}

function createList(status: ShopActivityStatus) {
  return createRows({
    fetch: ({ pageNo, pageSize }) =>
      shopActivityList({ status, page: pageNo, page_size: pageSize }),
    toRow: (activity) => activity,
    keyOf: activityKey,
  });
}

function activityKey({ list_record_id, name }: ShopActivityItem): string {
  return list_record_id || `${name}`;
}
