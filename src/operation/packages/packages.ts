import { createStore } from 'zustand/vanilla';
import {
  type BenefitPurchaseRecord,
  benefitPayRecord,
  type StorePromotionPackage,
  storePromotion,
} from '../../api/packages/benefits';
import { createRows } from '../../ui/lists/rows';
import { type Booking, createBooking } from './booking';

interface PackagesState {
  /** Which of the packages is looked at. */
  selected: number;
  /** Of the package that is looked at: the agreement is ticked. */
  isAgreed: boolean;
  booking?: Booking;
  /** The order that is to be paid. */
  orderId: string;
  /** The order that was paid last. */
  paid: { amount: string; orderId: string };
  /** The purchase that is looked at. */
  purchase?: BenefitPurchaseRecord;
}

export type Packages = ReturnType<typeof createPackages>;

export const packageKey = ({ type, title }: StorePromotionPackage) => `${type} ${title}`;

export const purchaseKey = ({ order_id = '' }: BenefitPurchaseRecord) => order_id;

/** The packages with which the platform promotes the shop, and those that it bought. */
export function createPackages() {
  const store = createStore<PackagesState>(() => ({
    selected: 0,
    isAgreed: false,
    orderId: '',
    paid: { amount: '', orderId: '' },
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
    fetch: ({ pageNo, pageSize }) => benefitPayRecord({ page_no: pageNo, page_size: pageSize }),
    toRow: (purchase: BenefitPurchaseRecord) => purchase,
    keyOf: purchaseKey,
    failed: '购买记录加载失败',
  });

  return {
    store,
    offers,
    purchases,
    look: (selected: number) => setState({ selected, isAgreed: false }),
    select: (selected: number) => setState({ selected }),
    agree: (isAgreed: boolean) => setState({ isAgreed }),
    book: (offer: StorePromotionPackage) => setState({ booking: createBooking(offer) }),
    payFor: (orderId: string) => setState({ orderId }),
    setPaid: (amount: string, orderId: string) => setState({ paid: { amount, orderId } }),
    lookAtPurchase: (purchase: BenefitPurchaseRecord) => setState({ purchase }),
  };
}
