import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import type { OneClickTargetRow } from '../../api/promotions/oneClickPromotion';
import { BalancedText } from '../../ui/BalancedText';
import { imageSourceMap } from '../../ui/images';
import { CARD, COLORS, INK, RADIUS, SHADE, SPACE, TEXT } from '../../ui/palette';

interface TargetCardProps {
  target: OneClickTargetRow;
  isSelected: boolean;
  /** It cannot give way to another. */
  isLocked: boolean;
  /** The whole width unless told otherwise. */
  width?: number;
  onPress: () => void;
}

/** Something that can be promoted. */
export function TargetCard({ target, isSelected, isLocked, width, onPress }: TargetCardProps) {
  const { title, desc, image, price, badge } = target;
  const tag = isLocked && isSelected ? '已锁定' : badge;
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityLabel={`${title || '推广项'} ${desc}`}
      accessibilityState={{ checked: isSelected }}
      onPress={onPress}
      style={({ pressed }) => [
        styles.card,
        { width },
        isSelected && styles.selected,
        pressed && styles.pressed,
      ]}
    >
      <Image
        source={image ? { uri: image } : imageSourceMap.icon_good_default}
        style={styles.picture}
      />
      <View style={styles.main}>
        <BalancedText numberOfLines={2} style={styles.title}>
          {title || '未命名'}
        </BalancedText>
        {!!desc && (
          <Text numberOfLines={3} style={styles.desc}>
            {desc}
          </Text>
        )}
        {!!price && <Text style={styles.price}>¥{price}</Text>}
      </View>
      {!!tag && <Text style={styles.tag}>{tag}</Text>}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: {
    ...CARD,
    flexDirection: 'row',
    gap: SPACE.m,
    padding: SPACE.m,
    borderWidth: 1.5,
    borderColor: SHADE.white,
  },
  selected: { borderColor: COLORS.primary },
  pressed: { opacity: 0.75 },
  picture: { width: 84, height: 84, borderRadius: RADIUS.small, backgroundColor: SHADE.ground },
  main: { flex: 1, gap: SPACE.xs },
  title: { color: INK.text, fontSize: TEXT.body, fontWeight: '600' },
  desc: { color: INK.secondary, fontSize: TEXT.small },
  price: { color: COLORS.primary, fontSize: TEXT.body, fontWeight: '700' },
  tag: {
    alignSelf: 'flex-start',
    paddingHorizontal: SPACE.s,
    paddingVertical: 2,
    borderRadius: RADIUS.small,
    backgroundColor: `${COLORS.primary}14`,
    color: INK.link,
    fontSize: TEXT.tiny,
    overflow: 'hidden',
  },
});
