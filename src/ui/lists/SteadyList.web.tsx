import { type Ref, useLayoutEffect, useRef } from 'react';
import {
  type CellRendererProps,
  FlatList,
  type FlatListProps,
  type LayoutChangeEvent,
  StyleSheet,
  type ViewStyle,
} from 'react-native';

/**
 * A list in which the rows that one sees stay in place when others above them go. A browser holds what it
 * shows in place by itself.
 */
export function SteadyList<Row>({
  data,
  contentContainerStyle,
  ...list
}: FlatListProps<Row> & { ref?: Ref<FlatList<Row>> }) {
  const isPlain = (list.numColumns ?? 1) > 1 || !data?.length;
  const hasGap = Boolean(StyleSheet.flatten(contentContainerStyle)?.gap);
  return (
    <FlatList
      data={data}
      contentContainerStyle={[contentContainerStyle, !isPlain && !hasGap && AS_BLOCKS]}
      CellRendererComponent={Cell}
      {...list}
    />
  );
}

/** A browser measures the rows of a flexible column twice, and blocks only once. */
const AS_BLOCKS = { display: 'block' } as unknown as ViewStyle;

/**
 * Holds a row, and tells the list where it lies. While one scrolls, a list draws all its cells again and again,
 * and a `View` would ask the browser for the place of everything around it, up to the page.
 */
function Cell<Row>({ onLayout, onFocusCapture, children }: CellRendererProps<Row>) {
  const cell = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    const { current } = cell;
    if (!current || !onLayout) return undefined;
    const observer = new ResizeObserver(() => {
      const { offsetLeft: x, offsetTop: y, offsetWidth: width, offsetHeight: height } = current;
      onLayout({ nativeEvent: { layout: { x, y, width, height } } } as LayoutChangeEvent);
    });
    observer.observe(current);
    return () => observer.disconnect();
  }, [onLayout]);
  return (
    <div ref={cell} style={AS_VIEW} onFocusCapture={onFocusCapture as () => void}>
      {children}
    </div>
  );
}

const AS_VIEW = {
  display: 'flex',
  flexDirection: 'column',
  flexShrink: 0,
  position: 'relative',
  zIndex: 0,
} as const;
