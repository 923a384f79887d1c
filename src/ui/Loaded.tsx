import type { ReactNode } from 'react';
import { useStore } from 'zustand';
import type { Load } from '../records/load';
import { EmptyStateView } from './EmptyStateView';
import { LoadRetry } from './lists/ListFooter';

interface LoadedProps<Data> {
  from: Pick<Load<Data>, 'store' | 'retry'>;
  children: (data: Data) => ReactNode;
}

/** Shows a record once it is there; until then that it loads, or why it does not and a way to retry. */
export function Loaded<Data>({ from, children }: LoadedProps<Data>) {
  const { data, failure } = useStore(from.store);
  if (data !== undefined) return children(data);
  if (failure) return <LoadRetry failure={failure} onRetry={from.retry} />;
  return <EmptyStateView loading />;
}
