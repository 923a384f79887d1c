import { createStore } from 'zustand/vanilla';
import type { AccountInfo } from '../../api/accounts/accountInfo';
import { recordReader, text } from '../../api/read';
import { commercialSetting } from '../../api/shop/commercialSetting';
import { keptForShop } from '../../session/keptForShop';
import { saveAccount } from '../../shop/editAccount';
import { showTip } from '../../ui/dialogs';
import { changesSince } from '../../util/changesSince';
import { isSame, layOver } from '../../util/layOver';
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

/** Lays what was drawn over the areas, as it took a look at the map. A sum is soon typed again. */
const drawn = keptForShop(() => (areas: DeliveryAreasState) => areas);

/** How far a shop delivers, while it is being changed. */
export function createDeliveryAreas(shop: AccountInfo) {
  let opened = areasOf(shop);
  let changes = changesSince(opened, layAreas(opened));
  const store = createStore(() => drawn.now(opened));
  store.subscribe((typed) => {
    drawn.now = (now) => changes(now, drawnOf(typed, opened));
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
      const range = freeName(tiers);
      store.setState({ tiers: [...tiers, { title: '', range, delivery_fee: '', area: [] }] });
    },

    async save(): Promise<void> {
      const form = begunOf(store.getState());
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
          changes = changesSince(areas, layAreas(areas));
          store.setState(areas);
          showTip('成功', '保存成功');
        },
      });
    },
  };
}

/**
 * Each tier is changed on its own. Two phones give their new ones the same name: those are told apart by what
 * was drawn, and the later one gets a free name.
 */
function layAreas(opened: DeliveryAreasState) {
  const isNew = ({ range }: { range?: unknown }) =>
    !opened.tiers.some((tier) => tier.range === range);
  return (now: DeliveryAreasState, before: DeliveryAreasState, typed: DeliveryAreasState) => {
    const laid = layOver(now, before, typed, (tier) =>
      isNew(tier) ? JSON.stringify(tier.area) : (tier.range as string),
    );
    const tiers = [...laid.tiers];
    for (const [index, tier] of laid.tiers.entries()) {
      const isTaken = tiers.slice(index + 1).some(({ range }) => range === tier.range);
      if (isNew(tier) && isTaken) tiers[index] = { ...tier, range: freeName(tiers) };
    }
    return { ...laid, tiers };
  };
}

/** What stood there, with the tiers that were drawn since. Half a tier would only keep others from being saved. */
function drawnOf(typed: DeliveryAreasState, opened: DeliveryAreasState): DeliveryAreasState {
  const tiers = typed.tiers.flatMap((tier, index) => {
    const before = opened.tiers[index];
    const isDrawn = tier.delivery_fee && !isSame(tier.area, before?.area ?? []);
    return isDrawn ? tier : (before ?? []);
  });
  return { ...opened, tiers };
}

/** Without the tiers that were added by a stray tap: nobody can take them out again. */
function begunOf({ threshold, tiers }: DeliveryAreasState): DeliveryAreasState {
  const isBegun = ({ delivery_fee, area }: DeliveryAreaEntry) => delivery_fee || area.length > 0;
  return { threshold, tiers: tiers.filter(isBegun) };
}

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

/** One that no tier has, also where the platform has taken some out. */
function freeName(tiers: readonly DeliveryAreaEntry[]): string {
  const isFree = (name: string) => !tiers.some(({ range }) => range === name);
  return tiers.map((_, index) => nameOf(index)).find(isFree) ?? nameOf(tiers.length);
}

const readPoint = recordReader({ lat: text('lat', 'latitude'), lng: text('lng', 'longitude') });

function isWhole(point: ReturnType<typeof readPoint>): point is DeliveryAreaPoint {
  return point.lat !== undefined && point.lng !== undefined;
}
