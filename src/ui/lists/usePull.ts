import { useState } from 'react';

/**
 * What a pull at a page brings up to date. The page shows that it loads only when it was pulled:
 *
 *   const pull = usePull(overview.load);
 *   <ScrollView refreshControl={<PullToRefresh {...pull} />}>
 */
export function usePull(load: () => Promise<unknown>) {
  const [refreshing, setRefreshing] = useState(false);

  function onRefresh(): void {
    setRefreshing(true);
    void load().finally(() => setRefreshing(false));
  }

  return { refreshing, onRefresh };
}
