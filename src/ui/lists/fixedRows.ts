import type { ApiFailure } from '../../net/answer';
import type { RowsState } from '../../records/knownRows';
import type { RowSource } from './RowList';

/** Lets a `RowList` draw rows that the screen has worked out itself, as from several lists. */
export function fixedRows<Row>(
  state: RowsState<Row> & { moves?: number },
): RowSource<Row>['store'] {
  const { items: rows, moves = 0 } = state;
  const still = { rows, gone: new Set<string>(), news: 0, moves, jumpsToTop: 0 };
  return { ...fixed(state), still: fixed(still) };
}

/** For these rows: that they may not be all. */
export function failedRows(failure: ApiFailure | undefined, title: string) {
  return failure && ({ failed: 'top', errorTitle: failure.message || title, failure } as const);
}

function fixed<State>(state: State) {
  const getState = () => state;
  return { getState, getInitialState: getState, subscribe: () => () => {} };
}
