import { createStore } from 'zustand/vanilla';
import type { AccountInfo } from '../../api/accounts/accountInfo';
import { recordReader, text } from '../../api/read';
import { commercialSetting } from '../../api/shop/commercialSetting';
import { failure } from '../../net/answer';
import { saveAccount } from '../../shop/editAccount';
import { showTip } from '../../ui/dialogs';
import { changesSince } from '../../util/changesSince';
import { layOver } from '../../util/layOver';
import { changedAt } from '../../util/listParts';
import { typedAmount, unlessSame } from '../../util/typed';

/** A tier: how far the shop delivers for one fee. */
export interface DeliveryAreaEntry {
  /** The service's own word for it, which goes back as it came. */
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

/** How far a shop delivers, while it is being changed. */
export function createDeliveryAreas(shop: AccountInfo) {
  let opened = areasOf(shop);
  let changes = changesOf(opened);
  const store = createStore(() => opened);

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
      const form = withoutStrays(store.getState(), opened);
      const typed = amountsOf(form, opened);
      const addsTier = form.tiers.length > opened.tiers.length;
      await saveAccount<DeliveryAreasState>({
        on: AREAS,
        about: '配送区域',
        fault: faultOf(form) ?? (typed ? undefined : '起送价和配送费请填数字'),
        partOf: areasOf,
        changes,
        typed: typed ?? form,
        async send({ threshold, tiers }) {
          // Two phones would reach more than there may be, and call theirs the same.
          if (addsTier && tiers.length > form.tiers.length) return failure(ADDED_ELSEWHERE);
          const shop_base = { threshold_amount: threshold };
          return commercialSetting({ shop_base, delivery_area: tiers });
        },
        toAccount: ({ threshold, tiers }) => ({
          threshold_amount: threshold,
          delivery_area: [...tiers],
        }),
        onSaved(areas) {
          opened = areas;
          changes = changesOf(areas);
          store.setState(areas);
          showTip('成功', '保存成功');
        },
      });
    },
  };
}

const ADDED_ELSEWHERE = '另一台手机刚添加了配送范围，请返回后重新打开本页再添加';

/** Tiers are told apart by their names, and new ones by what was drawn: another phone's may have the same name. */
function changesOf(opened: DeliveryAreasState) {
  const names = opened.tiers.map(({ range }) => range);
  const keyOf = ({ range, area }: Partial<DeliveryAreaEntry>) =>
    range && names.includes(range) ? range : JSON.stringify(area);
  return changesSince(opened, (now, before, typed) => layOver(now, before, typed, keyOf));
}

/** Leaves out the new tiers without a fee or an area: a stray tap adds one, and no button takes it away. */
function withoutStrays(
  { threshold, tiers }: DeliveryAreasState,
  opened: DeliveryAreasState,
): DeliveryAreasState {
  const isMeant = ({ delivery_fee, area }: DeliveryAreaEntry, index: number) =>
    index < opened.tiers.length || delivery_fee || area.length > 0;
  return { threshold, tiers: tiers.filter(isMeant) };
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

/** A name that no tier has. The platform may have taken out some with a lower number. */
function freeName(tiers: readonly DeliveryAreaEntry[]): string {
  const isFree = (name: string) => !tiers.some(({ range }) => range === name);
  return tiers.map((_, index) => nameOf(index)).find(isFree) ?? nameOf(tiers.length);
}

const readPoint = recordReader({ lat: text('lat', 'latitude'), lng: text('lng', 'longitude') });

function isWhole(point: ReturnType<typeof readPoint>): point is DeliveryAreaPoint {
  return point.lat !== undefined && point.lng !== undefined;
}
