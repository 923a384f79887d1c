import { type ReactNode, useEffect, useState } from 'react';
import { useStore } from 'zustand';
import type { ApiResult } from '../net/answer';
import { createLoad, type Load } from '../records/load';
import { EmptyStateView } from './EmptyStateView';
import { FailedView } from './FailedView';
import { LoadFailure } from './lists/ListFooter';
import { Noticed } from './PageFooter';

interface LoadedProps<Data> {
  from: Pick<Load<Data>, 'store' | 'retry'>;
  loadingText?: string;
  children: (data: Data) => ReactNode;
}

/**
 * Shows a record once it is there, and below it why it could not be brought up to date: above, that would push
 * all that is shown away under the thumb. Until then it says that it loads, or why not, with the ways on.
 */
export function Loaded<Data>({ from, loadingText, children }: LoadedProps<Data>) {
  const { data, failure, goOn } = useStore(from.store);
  if (data !== undefined) {
    return <Noticed notice={failure && <LoadFailure from={from} />}>{children(data)}</Noticed>;
  }
  if (failure) return <FailedView failure={failure} onRetry={from.retry} onGoOn={goOn} />;
  return <EmptyStateView loading loadingText={loadingText} />;
}

interface OpenedProps<Data> {
  /** Reads the record when no save is under way on it, as `accountToEdit` does. */
  by: () => Promise<ApiResult<Data, NoInfer<Data>>>;
  children: (data: Data) => ReactNode;
}

/** A form with what it starts from, which is read when the form opens. */
export function Opened<Data>({ by, children }: OpenedProps<Data>) {
  const [record] = useState(() => createLoad(by));
  useEffect(() => void record.load(), [record]);
  return <Loaded from={record}>{children}</Loaded>;
}
