import { createStore } from 'zustand/vanilla';
import {
  type BenefitPurchaseRecord,
  type StorePromotionPackage,
  storePromotion,
} from '../../api/packages/benefits';
import { createRows } from '../../records/rows';
import type { Booked } from '../../settlement/packages/paymentMarks';
import { fetchPurchases } from '../../settlement/packages/purchases';
import type { PlainPage } from '../../ui/pages';
import type { Booking } from './booking';

interface PackagesState {
  /** The `packageKey` of the one that is looked at. */
  selected: string;
  /** Of the package that is looked at: the agreement is ticked. */
  isAgreed: boolean;
}

export type PackagesPages =
  | PlainPage<'main' | 'package' | 'payRecord'>
  | { name: 'gearPay'; booking: Booking }
  | { name: 'benefitPayOrder'; orderId: string; booked: Booked }
  | { name: 'benefitPaySuccess'; amount: string; orderId: string }
  | { name: 'payRecordDetail'; purchase: BenefitPurchaseRecord };

export type Packages = ReturnType<typeof createPackages>;

export const packageKey = ({ type, title }: StorePromotionPackage) => `${type} ${title}`;

export const purchaseKey = ({ order_id = '' }: BenefitPurchaseRecord) => order_id;

/** The packages with which the platform promotes the shop, and those that it bought. */
export function createPackages() {
  const store = createStore<PackagesState>(() => ({
    selected: '',
    isAgreed: false,
  }));
  const { setState } = store;
  const offers = createRows({
    fetch: storePromotion,
    toRow: (offer: StorePromotionPackage) => offer,
    keyOf: packageKey,
    pageSize: 100,
    failed: '推广套餐加载失败',
  });
  const purchases = createRows({
    fetch: ({ pageNo, pageSize }) => fetchPurchases({ page_no: pageNo, page_size: pageSize }),
    toRow: (purchase: BenefitPurchaseRecord) => purchase,
    keyOf: purchaseKey,
    failed: '购买记录加载失败',
  });

  return {
    store,
    offers,
    purchases,
    look: (selected: string) => setState({ selected, isAgreed: false }),
    select: (selected: string) => setState({ selected }),
    agree: (isAgreed: boolean) => setState({ isAgreed }),
  };
}
