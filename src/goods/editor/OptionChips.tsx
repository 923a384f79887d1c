import { Pressable, StyleSheet, Text, View } from 'react-native';
import { thenHold } from '../../ui/layers/tappedPlace';
import { INK, RADIUS, SHADE, SPACE, TEXT, TOUCH } from '../../ui/palette';
import { TextLink } from '../../ui/TextLink';
import type { AttrOption } from './attrGroup';

interface OptionChipsProps {
  title: string;
  /** Whose options they are, for the spoken texts: "属性1". */
  owner: string;
  options: readonly AttrOption[];
  labelOf: (option: AttrOption) => string;
  removeLabel: string;
  onAdd: () => void;
  onEdit: (option: AttrOption) => void;
  /** Without it they all must stay. */
  onRemove?: (option: AttrOption) => void;
}

/** The options of a group. A press on one opens it. */
export function OptionChips({
  title,
  owner,
  options,
  labelOf,
  removeLabel,
  onAdd,
  onEdit,
  onRemove,
}: OptionChipsProps) {
  return (
    <View style={styles.area}>
      <View style={styles.head}>
        <Text style={styles.title}>{title}</Text>
        <TextLink label="添加选项" accessibilityLabel={`${owner} 添加选项`} onPress={onAdd} />
      </View>
      <View style={styles.chips}>
        {options.map((option) => (
          <Chip
            key={option.id}
            option={option}
            text={labelOf(option)}
            removeLabel={`${removeLabel} ${option.name}`}
            onEdit={() => onEdit(option)}
            onRemove={onRemove && (() => onRemove(option))}
          />
        ))}
      </View>
    </View>
  );
}

interface ChipProps {
  option: AttrOption;
  text: string;
  removeLabel: string;
  onEdit: () => void;
  onRemove?: () => void;
}

function Chip({ option, text, removeLabel, onEdit, onRemove }: ChipProps) {
  const isSoldOut = option.saleStatus === 0;
  return (
    <View style={[styles.chip, isSoldOut && styles.soldOutChip]}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={text}
        onPress={onEdit}
        style={styles.face}
      >
        <Text style={[styles.text, isSoldOut && styles.soldOut]}>{text}</Text>
      </Pressable>
      {onRemove && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={removeLabel}
          onPress={thenHold(onRemove)}
          style={styles.remove}
        >
          <Text style={styles.cross}>×</Text>
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  area: { paddingBottom: SPACE.m },
  head: { minHeight: TOUCH, flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1, color: INK.text, fontSize: TEXT.body },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: SPACE.s },
  chip: {
    maxWidth: '100%',
    minHeight: TOUCH,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: RADIUS.small,
    backgroundColor: SHADE.chosen,
  },
  soldOutChip: { backgroundColor: SHADE.ground },
  face: { flexShrink: 1, minHeight: TOUCH, justifyContent: 'center', paddingHorizontal: SPACE.m },
  text: { color: INK.link, fontSize: TEXT.small },
  soldOut: { color: INK.secondary },
  remove: { width: 36, height: TOUCH, alignItems: 'center', justifyContent: 'center' },
  cross: { color: INK.idle, fontSize: TEXT.title },
});
