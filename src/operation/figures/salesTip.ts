import { createStore } from 'zustand/vanilla';
import { saasSaleTip } from '../../api/statistics/businessStatistics';
import { createLatest } from '../../util/latest';

export type SalesTip = ReturnType<typeof createSalesTip>;

/** What the columns of the sales table mean to a chain. Asked for once in a visit of the panel. */
export function createSalesTip() {
  const store = createStore<{ tip?: string }>(() => ({}));
  const visits = createLatest();
  let isAsked = false;

  return {
    store,
    async load(): Promise<void> {
      if (isAsked) return;
      isAsked = true;
      const isThisVisit = visits.take();
      const { data } = await saasSaleTip();
      if (isThisVisit()) store.setState({ tip: data?.tip?.trim() });
    },
    forget(): void {
      isAsked = false;
      visits.drop();
    },
  };
}
