import type { RowsState } from '../../records/rows';
import type { RowSource } from './RowList';

/** Lets a `RowList` draw rows that the screen has worked out itself, as from several lists. */
export function fixedRows<Row>(state: RowsState<Row>): RowSource<Row>['store'] {
  const getState = () => state;
  return { getState, getInitialState: getState, subscribe: () => () => {} };
}
