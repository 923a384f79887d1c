import { createStore } from 'zustand/vanilla';
import {
  abandonShopReduceActivity,
  type ShopActivityItem,
  shopActivityInfoGet,
  shopPromotionDetailGet,
} from '../../api/promotions/shopPromotions';
import { type ApiRecord, asApiRecord } from '../../api/values';
import { type ApiResult, wasSeen } from '../../net/answer';
import { takeShopTicket } from '../../session/appEvents';
import { act } from '../../ui/act';
import { showAbandon, showConfirm, showTip } from '../../ui/dialogs';
import { createLatest } from '../../util/latest';
import { detailFirstString } from '../kit/detailText';
import {
  mergeShopActivityDetailPayload,
  type ShopActivityDetail,
} from '../kit/mergeShopActivityDetailPayload';
import { type ShopActivityStatus, shopActivityStatusOf } from '../kit/promotionTypes';
import {
  augmentShopActivityDetailWithListItem,
  isShopActivityDetailEnded,
} from '../kit/savedDetail';
import { activityTypeOf } from './activitySummary';

/** A row of the list, or as much as one knows of a promotion that was just made. */
export type KnownActivity = Partial<ShopActivityItem> & { promotion_id: string };

interface ActivityDetailState {
  /** What is known of it: at first what the row says. */
  detail: ShopActivityDetail;
  /** The service has told the rest. It stays while it is asked again. */
  isWhole: boolean;
  load?: 'loading' | 'failed';
}

interface ActivityDetailOptions {
  item: KnownActivity;
  onClose: () => void;
  onAbandoned: () => void;
}

/** The kinds that have a page of their own look. */
export type ActivityKind = 'reduce' | 'coupon' | 'group' | 'time' | 'generic';

export type ActivityDetail = ReturnType<typeof createActivityDetail>;

export function createActivityDetail({ item, onClose, onAbandoned }: ActivityDetailOptions) {
  const { promotion_id } = item;
  const store = createStore<ActivityDetailState>(() => ({
    detail: augmentShopActivityDetailWithListItem({}, item),
    isWhole: false,
    load: 'loading',
  }));
  const loads = createLatest();
  /** For `useActing`: it is being ended. */
  const on = `promotion ${promotion_id}`;
  let isOpen = false;

  return { store, on, start, reload, confirmAbandon, abandon };

  /** Loads. The returned function is called when the page closes: late answers then open nothing. */
  function start(): () => void {
    isOpen = true;
    void reload();
    return () => {
      isOpen = false;
      loads.drop();
    };
  }

  async function reload(): Promise<void> {
    const isNewest = loads.take();
    const isSameShop = takeShopTicket();
    store.setState({ load: 'loading' });
    const { data, message } = await readDetail(promotion_id, item.promotion_type?.trim());
    if (!isNewest() || !isSameShop()) return;
    if (data) {
      const detail = augmentShopActivityDetailWithListItem(flatDetail(data), item);
      store.setState({ detail, isWhole: true, load: undefined });
    } else {
      store.setState({ load: 'failed' });
      if (!store.getState().isWhole) showTip('', message || '活动详情加载失败');
    }
  }

  function confirmAbandon(): void {
    const kind = activityKindOf(store.getState().detail);
    if (kind === 'group' || kind === 'time') showAbandon('确定废除吗?', '', abandon);
    else showConfirm('提示', '活动废弃后无法再编辑或恢复\n确定要废弃活动吗', abandon);
  }

  async function abandon(): Promise<void> {
    const isCoupon = activityKindOf(store.getState().detail) === 'coupon';
    await act({
      on,
      send: () => abandonShopReduceActivity(promotion_id),
      done: isCoupon ? '废弃成功' : '废除成功',
      refused: '失败',
      about: () => (isOpen ? undefined : nameOf(store.getState().detail)),
      wasDone: async () =>
        wasSeen(
          await readDetail(promotion_id, item.promotion_type?.trim()),
          (known) => activityStatusOf(flatDetail(known)) === '9',
        ),
      // It may be over already.
      onRefused: () => void reload(),
      onDone() {
        onAbandoned();
        // The merchant may look at another promotion by now.
        if (isOpen) onClose();
      },
    });
  }
}

/** Each kind is kept behind one of two calls. Where the first knows nothing, the other may. */
async function readDetail(id: string, type = ''): Promise<ApiResult<ApiRecord>> {
  const isKeptApart = type === '4' || type === '12';
  const first = await (isKeptApart ? shopPromotionDetailGet(id) : shopActivityInfoGet(id));
  const knowsSomething = first.success && Object.keys(first.data).length > 0;
  if (knowsSomething || (type && !isKeptApart)) return first;
  return isKeptApart ? shopActivityInfoGet(id) : shopPromotionDetailGet(id);
}

function flatDetail(data: ApiRecord): ShopActivityDetail {
  return mergeShopActivityDetailPayload({ ...data, ...asApiRecord(data.info) });
}

function nameOf(detail: ShopActivityDetail): string {
  return detailFirstString(detail, ['promotion_name', 'name']);
}

export function activityKindOf(detail: ShopActivityDetail): ActivityKind {
  return KINDS.get(activityTypeOf(detail)) ?? 'generic';
}

const KINDS = new Map<string, ActivityKind>([
  ['4', 'reduce'],
  ['6', 'coupon'],
  ['12', 'group'],
  ['1', 'time'],
  ['2', 'time'],
]);

export function activityStatusOf(detail: ShopActivityDetail): ShopActivityStatus | undefined {
  return isShopActivityDetailEnded(detail) ? '9' : shopActivityStatusOf(detail);
}
