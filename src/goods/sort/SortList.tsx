import { createContext, type ReactElement, use, useEffect, useRef, useState } from 'react';
import {
  ActivityIndicator,
  Animated,
  type CellRendererProps,
  FlatList,
  StyleSheet,
  Text,
  View,
} from 'react-native';
import { useStore } from 'zustand';
import type { ApiFailure } from '../../net/answer';
import { holdTappedPlace } from '../../ui/layers/tappedPlace';
import { EmptyList, type EmptyListTexts } from '../../ui/lists/EmptyList';
import { PullToRefresh } from '../../ui/lists/PullToRefresh';
import { usePull } from '../../ui/lists/usePull';
import { CARD, COLORS, INK, SHADE, SPACE, TEXT } from '../../ui/palette';
import { DragHandle } from './DragHandle';
import { inOrder, moveRow } from './placeAfterDrag';
import { createRowDrag, type RowDrag, shiftOf } from './rowDrag';

interface SortListProps<Row> {
  rows: readonly Row[];
  keyOf: (row: Row) => string;
  nameOf: (row: Row) => string;
  /** Draws what stands on the card of a row. */
  renderRow: (row: Row, tools: SortTools) => ReactElement;
  /** Saves the move of one of the rows, as they stand now, and answers whether it was done. */
  onMove: (rows: readonly Row[], from: number, to: number) => Promise<boolean>;
  isLoading: boolean;
  /** Settles when the rows have been loaded again. */
  onRefresh: () => Promise<unknown>;
  empty: EmptyListTexts & { failure?: ApiFailure };
}

/** By what a row is moved. */
export interface SortTools {
  /** One drags the row by it. */
  handle: ReactElement;
  isFirst: boolean;
  /** Not while another move is being saved. */
  toTop?: () => void;
}

const DragContext = createContext<RowDrag | undefined>(undefined);

/**
 * Rows that one drags to their places. A moved row stands in its new place while that is saved, and
 * goes back when it is refused; meanwhile no other row can be moved.
 */
export function SortList<Row>({
  rows: newest,
  keyOf,
  nameOf,
  renderRow,
  onMove,
  isLoading,
  onRefresh,
  empty,
}: SortListProps<Row>) {
  const frame = useRef<View>(null);
  const list = useRef<FlatList<Row>>(null);
  const [drag] = useState(() =>
    createRowDrag((offset) => list.current?.scrollToOffset({ offset, animated: false })),
  );
  const isDragging = useStore(drag.store, ({ from }) => from !== undefined);
  const [isSaving, setIsSaving] = useState(false);
  const pull = usePull(onRefresh);
  // Under a finger no row changes its place.
  const [rows, setRows] = useState(newest);
  if (!isDragging && rows !== newest) setRows(newest);
  const [moved, setMoved] = useState<{ order: string; keys: readonly string[] }>();

  useEffect(() => () => void drag.release(), [drag]);

  // Once the rows themselves come in another order, that one holds, whatever comes after it.
  const order = rows.map(keyOf).join('\n');
  if (moved && !isSaving && moved.order !== order) setMoved(undefined);
  const shown = moved?.order === order ? inOrder(rows, moved.keys, keyOf) : rows;
  const keys = shown.map(keyOf);

  async function move(from: number, to: number): Promise<void> {
    if (isSaving || from === to) return;
    setMoved({ order, keys: moveRow(keys, from, to) });
    setIsSaving(true);
    const isDone = await onMove(shown, from, to);
    setIsSaving(false);
    if (!isDone) setMoved(moved);
  }

  function grab(index: number, at: number): void {
    drag.grab(keys, index, at);
    // `measureInWindow` is off by the status bar on a phone.
    frame.current?.measure((_x, _y, _width, height, _left, top) => drag.see(top, top + height));
  }

  return (
    <DragContext value={drag}>
      <View ref={frame} style={styles.frame}>
        <FlatList
          ref={list}
          data={shown}
          keyExtractor={keyOf}
          renderItem={({ item, index }) =>
            renderRow(item, {
              handle: (
                <DragHandle
                  name={nameOf(item)}
                  index={index}
                  count={shown.length}
                  disabled={isSaving}
                  drag={drag}
                  onGrab={(at) => grab(index, at)}
                  onMove={(to) => void move(index, to)}
                />
              ),
              isFirst: index === 0,
              // The next row stands there now.
              toTop: isSaving ? undefined : () => void move(index, 0).then(() => holdTappedPlace()),
            })
          }
          CellRendererComponent={Cell}
          onScroll={({ nativeEvent }) => drag.scroll(nativeEvent.contentOffset.y)}
          scrollEventThrottle={16}
          // The row under the finger must stay drawn, however far the list scrolls.
          windowSize={isDragging ? 1000 : 11}
          removeClippedSubviews={false}
          refreshControl={<PullToRefresh enabled={!isDragging} {...pull} />}
          ListEmptyComponent={<EmptyList {...empty} isLoading={isLoading} onRetry={onRefresh} />}
          contentContainerStyle={styles.content}
        />
        {isSaving && (
          <View accessibilityLiveRegion="polite" style={styles.saving}>
            <ActivityIndicator size="small" color={COLORS.primary} />
            <Text style={styles.savingText}>保存排序中…</Text>
          </View>
        )}
      </View>
    </DragContext>
  );
}

/** The dragged row follows the finger above all others; those that it passes make way. */
function Cell<Row>({
  cellKey,
  index,
  item: _,
  style,
  onLayout,
  children,
  ...cell
}: CellRendererProps<Row>) {
  const drag = use(DragContext) as RowDrag;
  const isDragged = useStore(drag.store, ({ from }) => from === index);
  const translateY = useStore(drag.store, (state) => shiftOf(state, index));
  return (
    <Animated.View
      {...cell}
      onLayout={(event) => {
        drag.measure(cellKey, event.nativeEvent.layout.height);
        onLayout?.(event);
      }}
      style={[
        style,
        { transform: [{ translateY: isDragged ? drag.offset : translateY }] },
        isDragged && styles.onTop,
      ]}
    >
      <View style={[styles.card, isDragged && styles.raised]}>{children}</View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  frame: { flex: 1, userSelect: 'none' },
  content: { flexGrow: 1, paddingBottom: SPACE.xxl },
  card: {
    ...CARD,
    marginTop: SPACE.s,
    marginHorizontal: SPACE.s,
    borderWidth: 1,
    borderColor: 'transparent',
  },
  onTop: { zIndex: 1, elevation: 8 },
  raised: { borderColor: COLORS.primary, boxShadow: '0 6px 20px rgba(31, 39, 51, 0.2)' },
  saving: {
    position: 'absolute',
    bottom: SPACE.l,
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.s,
    paddingVertical: SPACE.s,
    paddingHorizontal: SPACE.l,
    borderRadius: 20,
    backgroundColor: SHADE.white,
    boxShadow: '0 2px 12px rgba(31, 39, 51, 0.16)',
  },
  savingText: { fontSize: TEXT.small, color: INK.secondary },
});
