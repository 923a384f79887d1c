import { readAnswer } from '../../api/outcome';
import {
  abandonShopReduceActivity,
  type ShopActivityItem,
  shopActivityInfoGet,
  shopPromotionDetailGet,
} from '../../api/promotions/shopPromotions';
import { type ApiRecord, asApiRecord } from '../../api/values';
import { type ApiResult, wasSeen } from '../../net/answer';
import { createLoad } from '../../records/load';
import { readToEdit } from '../../records/underWay';
import { act } from '../../ui/act';
import { showConfirm, showRefusal, showRemoval } from '../../ui/dialogs';
import { isBlank } from '../../util/text';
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
import { storedPromotion } from '../kit/storedPromotion';
import { activityTypeOf } from './activitySummary';

/** A row of the list, or as much as one knows of a promotion that was just made. */
export type KnownActivity = Partial<ShopActivityItem> & { promotion_id: string };

interface ActivityDetailOptions {
  item: KnownActivity;
  onClose: () => void;
  onAbandoned: () => void;
}

/** The kinds that have a page of their own look. */
export type ActivityKind = 'reduce' | 'coupon' | 'group' | 'time' | 'generic';

/** For `useActing`: it is being ended, not changed. */
export const ABANDON = 'abandon';

export type ActivityDetail = ReturnType<typeof createActivityDetail>;

export function createActivityDetail({ item, onClose, onAbandoned }: ActivityDetailOptions) {
  const { promotion_id, promotion_type } = item;
  /** What the row says. The service tells the rest. */
  const row = augmentShopActivityDetailWithListItem({}, item);
  /** For `useActing`. */
  const on = storedPromotion(promotion_id);
  const { store, load, clear } = createLoad(
    async () =>
      readAnswer(await readToEdit(on, askForIt), (data) => ({
        ...augmentShopActivityDetailWithListItem(flatDetail(data), item),
        // Details count their kinds in another way now and then.
        ...(!isBlank(promotion_type) && { promotion_type }),
      })),
    {
      onFailure: ({ message }, isKnown) => isKnown || showRefusal('活动详情加载失败', message),
    },
  );
  let isOpen = false;

  return { row, store, on, start, load, confirmAbandon, abandon };

  /** Loads. The returned function is called when the page closes: late answers then open nothing. */
  function start(): () => void {
    isOpen = true;
    void load();
    return () => {
      isOpen = false;
      clear();
    };
  }

  function askForIt() {
    return readDetail(promotion_id, promotion_type?.trim());
  }

  function known(): ShopActivityDetail {
    return store.getState().data ?? row;
  }

  function confirmAbandon(): void {
    const kind = activityKindOf(known());
    if (kind === 'group' || kind === 'time') showRemoval('确定废除吗?', '', '废除', abandon);
    else showConfirm('提示', '活动废弃后无法再编辑或恢复\n确定要废弃活动吗', abandon);
  }

  async function abandon(): Promise<void> {
    const ended = known();
    await act({
      on,
      send: () => abandonShopReduceActivity(promotion_id),
      done: activityKindOf(ended) === 'coupon' ? '废弃成功' : '废除成功',
      refused: '失败',
      verb: '废除',
      about: (isLastPress) => (isLastPress && isOpen ? undefined : nameOf(ended)),
      wanted: ABANDON,
      wasDone: async () =>
        wasSeen(await askForIt(), (detail) => activityStatusOf(flatDetail(detail)) === '9'),
      onRefused() {
        // It may be over already.
        if (isOpen) void load();
      },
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
  if (first.kind === 'noAnswer' || knowsSomething || (type && !isKeptApart)) return first;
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
