import type { AccountInfo } from '../../api/accounts/accountInfo';
import { recordReader, text } from '../../api/read';
import { commercialSetting } from '../../api/shop/commercialSetting';
import { account } from '../../shop/account';
import { act } from '../../ui/act';
import { showTip } from '../../ui/dialogs';
import { createPrefilledForm } from '../../ui/forms/prefilledForm';
import { changedAt } from '../../util/listParts';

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

/** How far a shop delivers, while it is being changed. A save replaces all tiers: fill them in first. */
export function createDeliveryAreas() {
  const { store, change, fill } = createPrefilledForm<DeliveryAreasState>({
    threshold: '',
    tiers: [],
  });

  function changeTier(index: number, part: Partial<DeliveryAreaEntry>): void {
    change({ tiers: changedAt(store.getState().tiers, index, part) });
  }

  return {
    store,
    fill: (shop: AccountInfo) => fill(areasOf(shop)),
    setThreshold: (threshold: string) => change({ threshold }),
    setFee: (index: number, delivery_fee: string) => changeTier(index, { delivery_fee }),
    setArea: (index: number, area: DeliveryAreaPoint[]) => changeTier(index, { area }),

    addTier(): void {
      const { tiers } = store.getState();
      change({
        tiers: [...tiers, { title: '', range: nameOf(tiers.length), delivery_fee: '', area: [] }],
      });
    },

    async save(): Promise<void> {
      const form = store.getState();
      const { threshold, tiers } = form;
      await act({
        on: AREAS,
        fault: faultOf(form),
        send: () =>
          commercialSetting({
            shop_base: { threshold_amount: threshold.trim() },
            delivery_area: tiers,
          }),
        refused: '保存失败',
        onDone: () => showTip('成功', '保存成功'),
        reload: account.load,
      });
    },
  };
}

function faultOf({ threshold, tiers }: DeliveryAreasState): string | undefined {
  const isDrawn = tiers.every(({ delivery_fee, area }) => delivery_fee.trim() && area.length > 0);
  if (!isDrawn) return '请完善配送费和绘制范围';
  return threshold.trim() ? undefined : '请输入起送价';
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
