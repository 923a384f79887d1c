import { createStore } from 'zustand/vanilla';
import type { AccountInfo } from '../../api/accounts/accountInfo';
import { recordReader, text } from '../../api/read';
import { commercialSetting } from '../../api/shop/commercialSetting';
import { keptForShop } from '../../session/keptForShop';
import { saveAccount } from '../../shop/editAccount';
import { showTip } from '../../ui/dialogs';
import { changesSince } from '../../util/changesSince';
import { layOver } from '../../util/layOver';
import { changedAt } from '../../util/listParts';
import { typedAmount, unlessSame } from '../../util/typed';

/** So far the shop delivers for one fee. */
export interface DeliveryAreaEntry {
  /** Of the service's own; it goes back as it came. */
  title: string;
  /** How the tier is called. */
  range: string;
  delivery_fee: string;
  /** The corners, in the order in which they were drawn. */
  area: DeliveryAreaPoint[];
}

/** A corner, in degrees, as the service writes it. */
export interface DeliveryAreaPoint {
  lat: string;
  lng: string;
}

interface DeliveryAreasState {
  /** The least that is delivered, in yuan. */
  threshold: string;
  tiers: readonly DeliveryAreaEntry[];
}

export type DeliveryAreas = ReturnType<typeof createDeliveryAreas>;

/** Names the save for `useActing`. */
export const AREAS = 'delivery areas';

export const MOST_TIERS = 4;

/** What was typed and drawn, over what stood there then. */
const kept = keptForShop<Record<'opened' | 'typed', DeliveryAreasState> | undefined>(
  () => undefined,
);

/** How far a shop delivers, while it is being changed. */
export function createDeliveryAreas(shop: AccountInfo) {
  let opened = areasOf(shop);
  let changes = changesSince(opened, layAreas);
  const store = createStore(() =>
    kept.now ? layAreas(opened, kept.now.opened, kept.now.typed) : opened,
  );
  store.subscribe((typed) => {
    kept.now = { opened, typed };
  });

  function changeTier(index: number, part: Partial<DeliveryAreaEntry>): void {
    store.setState(({ tiers }) => ({ tiers: changedAt(tiers, index, part) }));
  }

  return {
    store,
    setThreshold: (threshold: string) => store.setState({ threshold }),
    setFee: (index: number, delivery_fee: string) => changeTier(index, { delivery_fee }),
    setArea: (index: number, area: DeliveryAreaPoint[]) => changeTier(index, { area }),

    addTier(): void {
      const { tiers } = store.getState();
      const range = nameOf(tiers.length);
      store.setState({ tiers: [...tiers, { title: '', range, delivery_fee: '', area: [] }] });
    },

    async save(): Promise<void> {
      const form = store.getState();
      const typed = amountsOf(form, opened);
      await saveAccount<DeliveryAreasState>({
        on: AREAS,
        about: '配送区域',
        fault: faultOf(form) ?? (typed ? undefined : '起送价和配送费请填数字'),
        partOf: areasOf,
        changes,
        typed: typed ?? form,
        send: ({ threshold, tiers }) =>
          commercialSetting({ shop_base: { threshold_amount: threshold }, delivery_area: tiers }),
        toAccount: ({ threshold, tiers }) => ({
          threshold_amount: threshold,
          delivery_area: [...tiers],
        }),
        onSaved(areas) {
          opened = areas;
          changes = changesSince(areas, layAreas);
          store.setState(areas);
          showTip('成功', '保存成功');
        },
      });
    },
  };
}

/** Each tier is changed on its own. */
const layAreas = (now: DeliveryAreasState, before: DeliveryAreasState, typed: DeliveryAreasState) =>
  layOver(now, before, typed, ({ range }) => range as string);

function faultOf({ threshold, tiers }: DeliveryAreasState): string | undefined {
  const isDrawn = tiers.every(({ delivery_fee, area }) => delivery_fee.trim() && area.length > 0);
  if (!isDrawn) return '请完善配送费和绘制范围';
  return threshold.trim() ? undefined : '请输入起送价';
}

/** With the sums that were typed as numbers; undefined when one of them is none. */
function amountsOf(
  form: DeliveryAreasState,
  opened: DeliveryAreasState,
): DeliveryAreasState | undefined {
  const threshold = unlessSame(form.threshold, opened.threshold, typedAmount);
  const tiers = form.tiers.flatMap((tier, index) => {
    const fee = unlessSame(tier.delivery_fee, opened.tiers[index]?.delivery_fee, typedAmount);
    return fee === undefined ? [] : [{ ...tier, delivery_fee: fee }];
  });
  const isRead = threshold !== undefined && tiers.length === form.tiers.length;
  return isRead ? { threshold, tiers } : undefined;
}

function areasOf({ threshold_amount, delivery_area = [] }: AccountInfo): DeliveryAreasState {
  return {
    threshold: threshold_amount ?? '',
    tiers: delivery_area.map(({ title = '', range = '', delivery_fee = '', area = [] }, index) => ({
      title,
      range: range.trim() ? range : nameOf(index),
      delivery_fee,
      area: area.map(readPoint).filter(isWhole),
    })),
  };
}

const nameOf = (index: number) => `配送范围 ${index + 1}`;

const readPoint = recordReader({ lat: text('lat', 'latitude'), lng: text('lng', 'longitude') });

function isWhole(point: ReturnType<typeof readPoint>): point is DeliveryAreaPoint {
  return point.lat !== undefined && point.lng !== undefined;
}
