import type { Component, Ref } from 'react';
import {
  FlatList,
  type FlatListProps,
  StyleSheet,
  type ViewStyle,
  VirtualizedList,
  type VirtualizedListProps,
} from 'react-native';

/**
 * A list in which the rows that one sees stay in place when others come above them. A browser holds
 * what it shows in place by itself, as long as the list goes on drawing it.
 */
export function SteadyList<Row>({
  data,
  contentContainerStyle,
  ...list
}: FlatListProps<Row> & { ref?: Ref<FlatList<Row>> }) {
  // Cells side by side are the plain list's work.
  if ((list.numColumns ?? 1) > 1) {
    return <FlatList data={data} contentContainerStyle={contentContainerStyle} {...list} />;
  }
  const hasGap = Boolean(StyleSheet.flatten(contentContainerStyle)?.gap);
  return (
    <FollowingList
      {...(list as Omit<VirtualizedListProps<unknown>, 'data'>)}
      data={data}
      contentContainerStyle={[contentContainerStyle, !!data?.length && !hasGap && AS_BLOCKS]}
      getItem={(rows: ArrayLike<Row>, index: number) => rows[index]}
      getItemCount={(rows: ArrayLike<Row>) => rows.length}
    />
  );
}

/** A browser measures the rows of a flexible column twice, and blocks only once. */
const AS_BLOCKS = { display: 'block' } as unknown as ViewStyle;

type Props = VirtualizedListProps<unknown>;

/** Rows by their numbers in the list. */
interface Range {
  first: number;
  last: number;
}

interface Drawn {
  cellsAroundViewport: Range;
  firstKey?: string;
}

/**
 * The list's own parts that decide which rows are drawn: it has no other way to be told. If an upgrade
 * renames them, a list that was scrolled far down jumps when rows come above, and the flow "a merchant far
 * down the list keeps their place" fails.
 */
const ListInside = VirtualizedList as unknown as {
  new (
    props: Props,
  ): Component<Props, Drawn> & {
    _scrollMetrics: { offset: number };
    _adjustCellsAroundViewport(props: Props, drawn: Range): Range;
  };
  getDerivedStateFromProps: (props: Props, drawn: Drawn) => Drawn;
};

/** Goes on drawing the same rows, as the phone's list does, where the browser's keeps to numbers. */
class FollowingList extends ListInside {
  private topKey?: string;
  private offsetAtPush?: number;

  static override getDerivedStateFromProps(props: Props, drawn: Drawn): Drawn {
    const { cellsAroundViewport, firstKey } = drawn;
    const distance = placeOf(firstKey, props);
    // A row that only moved up to the top pushes the others down, but none over the end.
    const end = countOf(props) - 1;
    const follow = (index: number) => (distance ? Math.min(index + distance, end) : index);
    const { first, last } = cellsAroundViewport;
    const moved = { first: follow(first), last: follow(last) };
    return {
      ...ListInside.getDerivedStateFromProps(props, { ...drawn, cellsAroundViewport: moved }),
      firstKey: keyAt(0, props),
    };
  }

  /** After a push the old offset means other rows: the browser tells the new one a moment later. */
  override _adjustCellsAroundViewport(props: Props, drawn: Range): Range {
    const { offset } = this._scrollMetrics;
    if (placeOf(this.topKey, props) > 0) {
      this.offsetAtPush ??= offset;
      if (offset === this.offsetAtPush) return drawn;
    }
    this.topKey = keyAt(0, props);
    this.offsetAtPush = undefined;
    return super._adjustCellsAroundViewport(props, drawn);
  }
}

/** How far down a row stands now; 0 also when it is gone. */
function placeOf(key: string | undefined, props: Props): number {
  if (key === undefined || key === keyAt(0, props)) return 0;
  const count = countOf(props);
  for (let index = 1; index < count; index += 1) if (keyAt(index, props) === key) return index;
  return 0;
}

function keyAt(index: number, props: Props) {
  const { data, getItem, keyExtractor } = props;
  return index < countOf(props) ? keyExtractor?.(getItem?.(data, index), index) : undefined;
}

function countOf({ data, getItemCount }: Props): number {
  return getItemCount?.(data) ?? 0;
}
