import type { Component } from 'react';
import { type FlatListProps, VirtualizedList, type VirtualizedListProps } from 'react-native';

/**
 * A list in which the rows that one sees stay in place when others come above them. The browser
 * holds what it shows in place by itself, as long as it stays drawn.
 */
export function SteadyList<Row>({ data, ...list }: FlatListProps<Row>) {
  return (
    <FollowingList
      {...(list as Omit<VirtualizedListProps<unknown>, 'data'>)}
      data={data}
      getItem={(rows: ArrayLike<Row>, index: number) => rows[index]}
      getItemCount={(rows: ArrayLike<Row>) => rows.length}
    />
  );
}

/** The rows that are drawn, by their places in the list. */
interface Drawn {
  cellsAroundViewport: { first: number; last: number };
  firstKey?: string;
}

type Props = VirtualizedListProps<unknown>;

const ListWithState = VirtualizedList as unknown as {
  new (props: Props): Component<Props>;
  getDerivedStateFromProps: (props: Props, drawn: Drawn) => Drawn;
};

/** The phone's list moves on with its rows when new ones push them down; the browser's does not. */
class FollowingList extends ListWithState {
  static override getDerivedStateFromProps(props: Props, drawn: Drawn): Drawn {
    const { first, last } = drawn.cellsAroundViewport;
    const pushed = placeOf(drawn.firstKey, props);
    const cellsAroundViewport = { first: first + pushed, last: last + pushed };
    const next = pushed > 0 ? { ...drawn, cellsAroundViewport } : drawn;
    return { ...ListWithState.getDerivedStateFromProps(props, next), firstKey: keyAt(0, props) };
  }
}

/** How far down a row stands now; 0 also when it is gone. */
function placeOf(key: string | undefined, props: Props): number {
  if (key === undefined || key === keyAt(0, props)) return 0;
  const count = props.getItemCount?.(props.data) ?? 0;
  for (let index = 1; index < count; index += 1) if (keyAt(index, props) === key) return index;
  return 0;
}

function keyAt(index: number, { data, getItem, getItemCount, keyExtractor }: Props) {
  return index < (getItemCount?.(data) ?? 0)
    ? keyExtractor?.(getItem?.(data, index), index)
    : undefined;
}
