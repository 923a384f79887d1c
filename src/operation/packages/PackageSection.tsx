import { Image, StyleSheet, Text, View } from 'react-native';
import type { StorePromotionSection } from '../../api/packages/benefits';
import { CARD, INK, RADIUS, SPACE, TEXT } from '../../ui/palette';
import { cutText } from './offer';

/** Part of what a package gives, shown in pictures or, without any, in words. */
export function PackageSection({ section }: { section: StorePromotionSection }) {
  const { description = [], list: pictures = [] } = section;
  const heading = (section.sub_title || section.title || '').trim();
  const lines = description.filter(Boolean).join('；');
  const spoken = [
    heading || '套餐说明',
    lines && cutText(`说明：${lines}`, 220),
    pictures.length > 0 && `${pictures.length} 张说明图片，可缩放查看`,
  ];
  return (
    <View accessible accessibilityLabel={spoken.filter(Boolean).join('。')} style={styles.card}>
      {!!heading && <Text style={styles.heading}>{heading}</Text>}
      {pictures.map((uri, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the same picture may come twice
        <Image key={index} source={{ uri }} style={styles.picture} />
      ))}
      {pictures.length === 0 &&
        description.map((line, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: lines may repeat, and none moves
          <Text key={index} style={styles.line}>{`· ${line}`}</Text>
        ))}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { ...CARD, padding: SPACE.m, gap: SPACE.s },
  heading: { color: INK.text, fontSize: TEXT.title, fontWeight: '600' },
  picture: { width: '100%', aspectRatio: 1.2231030577576445, borderRadius: RADIUS.small },
  line: { color: INK.secondary, fontSize: TEXT.body, lineHeight: 22 },
});
