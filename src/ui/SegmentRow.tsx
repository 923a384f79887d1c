import { Pressable, StyleSheet, Text, View } from 'react-native';
import { COLORS, INK, SHADE, SPACE, TEXT } from './palette';

export interface Segment<Key extends string> {
  key: Key;
  title: string;
  accessibilityLabel?: string;
  accessibilityHint?: string;
}

interface SegmentRowProps<Key extends string> {
  segments: readonly Segment<Key>[];
  selected: Key;
  onSelect: (key: Key) => void;
  /** Of the shown kind. */
  color?: string;
}

/** The kinds of a list side by side, the shown one underlined. */
export function SegmentRow<Key extends string>({
  segments,
  selected,
  onSelect,
  color = COLORS.primary,
}: SegmentRowProps<Key>) {
  return (
    <View accessibilityRole="tablist" style={styles.row}>
      {segments.map(({ key, title, accessibilityLabel, accessibilityHint }) => {
        const isSelected = key === selected;
        return (
          <Pressable
            key={key}
            accessibilityRole="tab"
            accessibilityLabel={accessibilityLabel ?? title}
            accessibilityHint={accessibilityHint}
            accessibilityState={{ selected: isSelected }}
            onPress={() => onSelect(key)}
            style={styles.segment}
          >
            <Text style={[styles.title, isSelected && [styles.selectedTitle, { color }]]}>
              {title}
            </Text>
            {isSelected && <View style={[styles.underline, { backgroundColor: color }]} />}
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 50, flexDirection: 'row', backgroundColor: SHADE.white },
  segment: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: SPACE.xs },
  title: { fontSize: TEXT.body, color: INK.secondary, textAlign: 'center' },
  selectedTitle: { fontWeight: '700' },
  underline: {
    position: 'absolute',
    bottom: 0,
    width: 50,
    height: 3,
    borderRadius: 2,
  },
});
