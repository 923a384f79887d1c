/*
 * Draws one way to pay as a radio row, with its images, its name, its tags and the mark of the
 * choice. The row keeps no choice itself: selected comes with the data, and a press only reports
 * the payway_id through onSelect, so the mark moves when the parent hands in a changed row.
 */
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import type { BenefitPaywayRow } from '../../api/packages/benefitPayment';
import { COLORS, INK, SPACE, TEXT } from '../../ui/palette';
import { ShopFlowRadioIcon } from '../../ui/shopFlowIcons';

interface PaywayRowViewProps {
  row: BenefitPaywayRow;
  onSelect: (paywayId: string) => void;
}

/** One of the ways to pay. */
export function PaywayRowView({ row, onSelect }: PaywayRowViewProps) {
  const { payway_id, name, selected } = row;
  // An address of blanks counts as none once it is trimmed; an empty view of the same size then
  // keeps the names in line.
  const image = row.image.trim();
  const smallIcon = row.smallIcon.trim();
  // An entry without text adds an empty list, which flatMap drops, so no empty tag is drawn.
  const tags = row.recommendInfoList.flatMap(({ recommendInfo }) => recommendInfo || []);
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityLabel={`${name}，${selected ? '已选中' : '未选中'}`}
      accessibilityState={{ checked: selected }}
      onPress={() => onSelect(payway_id)}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      {image ? (
        <Image source={{ uri: image }} style={styles.image} />
      ) : (
        <View style={styles.image} />
      )}
      <View style={styles.middle}>
        <View style={styles.line}>
          <Text numberOfLines={1} style={styles.name}>
            {name}
          </Text>
          {!!smallIcon && (
            <Image source={{ uri: smallIcon }} resizeMode="contain" style={styles.smallIcon} />
          )}
        </View>
        {tags.length > 0 && <PaywayTagRow tags={tags} />}
      </View>
      <ShopFlowRadioIcon selected={selected} size={20} />
    </Pressable>
  );
}

function PaywayTagRow({ tags }: { tags: readonly string[] }) {
  return (
    <View style={styles.tags}>
      {tags.map((tag, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two tags may read the same, and none moves
        <Text key={index} numberOfLines={1} style={styles.tag}>
          {tag}
        </Text>
      ))}
    </View>
  );
}

/**
 * The name may shrink while the small icon has a fixed width, so a long name is cut and the icon
 * keeps its place.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: 60,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.m,
    paddingVertical: SPACE.s,
  },
  pressed: { opacity: 0.7 },
  image: { width: 28, height: 28 },
  middle: { flex: 1, gap: SPACE.xs },
  line: { flexDirection: 'row', alignItems: 'center', gap: SPACE.s },
  name: { flexShrink: 1, color: INK.text, fontSize: TEXT.body },
  smallIcon: { width: 32, height: 16 },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: SPACE.xs },
  tag: {
    paddingHorizontal: SPACE.xs,
    borderWidth: 1,
    borderRadius: 3,
    borderColor: COLORS.primary,
    color: INK.link,
    fontSize: TEXT.tiny,
  },
});
