import { StyleSheet, Text, View } from 'react-native';
import { INK, RADIUS, SHADE, SPACE, TEXT } from '../../ui/palette';

interface FigureTableProps {
  head?: readonly string[];
  rows: readonly (readonly string[])[];
  /** The last row holds the sums of the others. */
  hasTotals?: boolean;
}

/** Figures in columns of the same width. */
export function FigureTable({ head, rows, hasTotals = false }: FigureTableProps) {
  return (
    <View style={styles.table}>
      {head && <Row cells={head} look="head" />}
      {rows.map((cells, index) => (
        <Row
          // biome-ignore lint/suspicious/noArrayIndexKey: two rows may say the same
          key={index}
          cells={cells}
          look={hasTotals && index === rows.length - 1 ? 'totals' : undefined}
        />
      ))}
    </View>
  );
}

interface RowProps {
  cells: readonly string[];
  look?: 'head' | 'totals';
}

function Row({ cells, look }: RowProps) {
  const isNarrow = look === 'head' && cells.length > 4;
  return (
    <View
      accessible
      // What holds the characters of a coupon together would be spoken as a pause.
      accessibilityLabel={cells.filter(Boolean).join('，').replaceAll('\u2060', '')}
      style={[styles.row, look && styles.raised]}
    >
      {cells.map((cell, index) => (
        <Text
          // biome-ignore lint/suspicious/noArrayIndexKey: a cell is its column
          key={index}
          style={[styles.cell, look && styles[look], isNarrow && styles.narrowHead]}
        >
          {cell}
        </Text>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  table: {
    borderWidth: 1,
    borderColor: SHADE.line,
    borderRadius: RADIUS.small,
    overflow: 'hidden',
  },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    marginBottom: -1,
    paddingVertical: SPACE.m,
    borderBottomWidth: 1,
    borderColor: SHADE.line,
  },
  raised: { backgroundColor: SHADE.ground },
  cell: {
    flex: 1,
    // Words of four letters stay whole on a small phone with large text.
    paddingHorizontal: 1,
    color: INK.text,
    fontSize: TEXT.small,
    lineHeight: 18,
    textAlign: 'center',
  },
  head: { color: INK.secondary },
  narrowHead: { fontSize: TEXT.tiny },
  totals: { fontWeight: '600' },
});
