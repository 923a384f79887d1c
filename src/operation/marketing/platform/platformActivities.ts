import { createStore } from 'zustand/vanilla';
import {
  joinPromotion,
  type PlatformPromotionList,
  type PromotionItem,
  promotionDetail,
  promotionList,
  shopCancelPromotion,
} from '../../../api/promotions/platformPromotions';
import { wasSeen } from '../../../net/answer';
import { createLoad } from '../../../records/load';
import { createWholeList } from '../../../records/wholeList';
import { act } from '../../../ui/act';
import { showCustomConfirm, showRefusal } from '../../../ui/dialogs';
import type { PlainPage } from '../../../ui/pages';

interface PlatformActivitiesState {
  list: PlatformPromotionList;
  /** The promotion whose page was opened last. */
  opened: PromotionItem;
}

export type PlatformActivities = ReturnType<typeof createPlatformActivities>;

export type PlatformPage = PlainPage<'main' | 'detail'>;

/** For `useActing`: a promotion is being joined or left. */
export const joining = ({ id }: PromotionItem) => `platform promotion ${id}`;

export function createPlatformActivities() {
  const store = createStore<PlatformActivitiesState>(() => ({
    list: '1',
    opened: { can_cancel: false },
  }));
  const { getState, setState } = store;
  const detail = createLoad(
    (promotion: PromotionItem) => promotionDetail(namedPromotion(promotion)),
    { onFailure: ({ message }) => showRefusal('加载失败', message) },
  );
  const rows = createWholeList({
    load: () => promotionList(getState().list),
    keyOf: platformKey,
  });

  return { store, detail, rows, selectList, open, loadDetail, join, leave };

  function selectList(list: PlatformPromotionList): void {
    if (list === getState().list) return;
    setState({ list });
    void rows.ask();
  }

  function open(promotion: PromotionItem): void {
    detail.clear();
    setState({ opened: promotion });
    void loadDetail();
  }

  async function loadDetail(): Promise<void> {
    const told = await detail.load(getState().opened);
    if (told) setState({ opened: withFields(getState().opened, told.promotion_info) });
  }

  /** The shop may have joined or left it without this page knowing. */
  function lookAgain({ id }: PromotionItem): void {
    if (id === getState().opened.id) void loadDetail();
  }

  function join(promotion: PromotionItem): void {
    showCustomConfirm(' ', '请再次确认是否参加该活动？', '取消', '确认', () =>
      act({
        on: joining(promotion),
        send: () => joinPromotion(namedPromotion(promotion)),
        done: '参加成功',
        refused: '参加失败',
        about: promotion.promotion_name,
        wanted: 'join',
        wasDone: () => isListed('2', promotion),
        onDone() {
          const { opened } = getState();
          if (opened.id === promotion.id) setState({ opened: { ...opened, ...JOINED } });
        },
        onRefused: () => lookAgain(promotion),
        reload: rows.reload,
      }),
    );
  }

  function leave(promotion: PromotionItem): void {
    showCustomConfirm('确定取消参加该活动吗？', ' ', '不，手滑了', '是的，不参加', () =>
      act({
        on: joining(promotion),
        send: () => shopCancelPromotion(namedPromotion(promotion)),
        done: '已取消参加',
        refused: '取消失败',
        about: promotion.promotion_name,
        wanted: 'leave',
        wasDone: () => isListed('1', promotion),
        onRefused: () => lookAgain(promotion),
        reload: rows.reload,
      }),
    );
  }
}

async function isListed(list: PlatformPromotionList, { id }: PromotionItem) {
  return wasSeen(await promotionList(list), (rows) => rows.some((row) => row.id === id));
}

const JOINED = { shop_confirm_status: 2 };

function platformKey({ id, promotion_name, begin_time }: PromotionItem): string {
  return id ?? `${promotion_name} ${begin_time}`;
}

function namedPromotion({ id = '', type = 0 }: PromotionItem) {
  return { promotion_id: id, type: type > 0 ? type : 1 };
}

/** What the detail leaves out stays as the list told it. */
function withFields(promotion: PromotionItem, detail: Partial<PromotionItem> = {}): PromotionItem {
  const told = Object.entries(detail).filter(([, value]) => value !== undefined);
  return { ...promotion, ...Object.fromEntries(told) };
}
