import { createStore } from 'zustand/vanilla';
import { listenToNewDay } from '../ui/calendar/useToday';
import { addDays, toCompactDay } from '../util/days';
import { together } from '../util/together';
import { createOrderSearch } from './orderSearch';
import type { OrderTab } from './orderTab';

export type AdvanceOrders = ReturnType<typeof createAdvanceOrders>;

/** The orders that customers booked for today or one of the next two days. It outlives its page. */
export function createAdvanceOrders(tab: OrderTab) {
  const store = createStore(() => ({ daysAhead: 0 }));
  const rows = createOrderSearch(MOST_SHOWN);
  tab.lists.join(rows);

  return {
    store,
    rows,
    start,
    selectDay(daysAhead: number): void {
      store.setState({ daysAhead });
      load();
    },
  };

  /** Begins to load and to listen. The returned function ends that. */
  function start(): () => void {
    load();
    return together(
      listenToNewDay(load),
      tab.store.subscribe(({ reloads }, before) => reloads !== before.reloads && load()),
    );
  }

  function load(): void {
    const deliveryDate = toCompactDay(addDays(new Date(), store.getState().daysAhead));
    void rows.search({ isBookOnly: 1, deliveryDate });
  }
}

const MOST_SHOWN = 50;
