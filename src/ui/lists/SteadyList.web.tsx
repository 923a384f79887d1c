import type { Ref } from 'react';
import { FlatList, type FlatListProps, StyleSheet, type ViewStyle } from 'react-native';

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
      {...list}
    />
  );
}

/** A browser measures the rows of a flexible column twice, and blocks only once. */
const AS_BLOCKS = { display: 'block' } as unknown as ViewStyle;
