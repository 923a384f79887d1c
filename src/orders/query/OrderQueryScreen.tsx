import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { type OrderStatusOption, orderStatusList } from '../../api/orders/orders';
import { createLoad } from '../../records/load';
import type { OrderItem } from '../orderItem';
import { createOrderSearch, type OrderSearch } from '../orderSearch';
import type { OrderTab } from '../orderTab';
import { OrderQueryForm } from './OrderQueryForm';
import { OrderQueryResults } from './OrderQueryResults';
import { ALL_OF_TODAY, type OrderQueryFilter, orderQueryRequest } from './orderQueryFilter';

interface OrderQueryScreenProps {
  tab: OrderTab;
  /** The screen stays mounted while closed, so that the last query is kept. */
  open: boolean;
  onClose: () => void;
  onShowDetail: (item: OrderItem) => void;
  onShowRefundProgress: (item: OrderItem) => void;
}

/** Finds orders by number, phone, day, type and status. */
export function OrderQueryScreen({ open, ...pages }: OrderQueryScreenProps) {
  const [search] = useState(() => createOrderSearch());
  const [lastFilter, setLastFilter] = useState(ALL_OF_TODAY);
  const [statuses] = useState(() => createLoad(orderStatusList));
  useEffect(() => {
    if (open) void statuses.load();
  }, [open, statuses]);
  const { data = [] } = useStore(statuses.store);
  const { lists } = pages.tab;
  useEffect(() => lists.join(search), [lists, search]);

  if (!open) return null;
  return (
    <QueryPages
      {...pages}
      search={search}
      statuses={data}
      lastFilter={lastFilter}
      onSearch={(filter) => {
        setLastFilter(filter);
        void search.search(orderQueryRequest(filter));
      }}
    />
  );
}

interface QueryPagesProps extends Omit<OrderQueryScreenProps, 'open'> {
  search: OrderSearch;
  statuses: OrderStatusOption[];
  lastFilter: OrderQueryFilter;
  onSearch: (filter: OrderQueryFilter) => void;
}

/** The form, which begins with the last query but on today, and the results over it. */
function QueryPages({
  search,
  statuses,
  lastFilter,
  onSearch,
  onClose,
  ...results
}: QueryPagesProps) {
  const [filter, setFilter] = useState({ ...lastFilter, orderDate: '' });
  const [showsResults, setShowsResults] = useState(false);

  return (
    <>
      <OrderQueryForm
        filter={filter}
        statuses={statuses}
        onChange={(change) => setFilter({ ...filter, ...change })}
        onSubmit={() => {
          onSearch(filter);
          setShowsResults(true);
        }}
        onBack={onClose}
      />
      {showsResults && (
        <OrderQueryResults {...results} search={search} onBack={() => setShowsResults(false)} />
      )}
    </>
  );
}
