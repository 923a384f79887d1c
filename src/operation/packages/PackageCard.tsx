import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import type { StorePromotionPackage } from '../../api/packages/benefits';
import { imageSourceMap } from '../../ui/images';
import { CARD, COLORS, INK, RADIUS, SHADE, SPACE, TEXT, TOUCH } from '../../ui/palette';
import { cutText } from './offer';

interface PackageCardProps {
  offer: StorePromotionPackage;
  onOpen: () => void;
}

/** A package in short. */
export function PackageCard({ offer, onOpen }: PackageCardProps) {
  const name = offer.title || '推广套餐';
  const sections = offer.content ?? [];
  const lines = sections.flatMap(({ title, description = [] }) => [title, ...description]);
  const spoken = cutText(lines.filter(Boolean).join('；'), 200);
  return (
    <View style={styles.card}>
      <View
        accessible
        accessibilityLabel={spoken ? `${name}。${spoken}` : name}
        style={styles.text}
      >
        <Text style={styles.title}>{offer.title}</Text>
        {sections.map(({ title, description = [] }, section) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: sections have no names of their own
          <View key={section} style={styles.section}>
            <Text style={styles.heading}>{title}</Text>
            {description.map((line, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: lines may repeat, and none moves
              <Text key={index} style={styles.line}>{`· ${line}`}</Text>
            ))}
          </View>
        ))}
      </View>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`${name}，查看详情与开通`}
        onPress={onOpen}
        style={({ pressed }) => [styles.more, pressed && styles.pressed]}
      >
        <Text style={styles.moreText}>查看详情</Text>
        <Image
          source={imageSourceMap.icon_redArrow}
          tintColor={COLORS.primary}
          style={styles.arrow}
        />
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { ...CARD, paddingHorizontal: SPACE.l, paddingTop: SPACE.l },
  text: { gap: SPACE.m },
  title: { color: INK.text, fontSize: TEXT.title, fontWeight: '600' },
  section: {
    padding: SPACE.m,
    gap: SPACE.xs,
    borderWidth: 1,
    borderColor: SHADE.line,
    borderRadius: RADIUS.small,
  },
  heading: { color: INK.text, fontSize: TEXT.body },
  line: { color: INK.secondary, fontSize: TEXT.small, lineHeight: 20 },
  more: {
    alignSelf: 'flex-end',
    minHeight: TOUCH,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.xs,
  },
  pressed: { opacity: 0.6 },
  moreText: { color: INK.link, fontSize: TEXT.small },
  arrow: { width: 14, height: 14 },
});
