/*
 * Draws a sample icon, tinted in the template's colour, centred on a ground in the first of the
 * template's two background colours. The caller's style gives the size and the corners.
 */
import { Image, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { imageSourceMap } from '../../ui/images';
import { parseBgColors, type SamplePictureName, type ShopTemplate } from './shopTemplates';

interface SamplePictureProps {
  name: SamplePictureName;
  /** In its colours. */
  of: ShopTemplate;
  style: StyleProp<ViewStyle>;
}

export function SamplePicture({ name, of: { bg, colour }, style }: SamplePictureProps) {
  // The second colour of the pair is left unused, as the ground is plain.
  const [backgroundColor] = parseBgColors(bg);
  // The background stands last in the list, so it wins over one in the caller's style, such as the
  // black of the preview's hero.
  return (
    <View style={[styles.ground, style, { backgroundColor }]}>
      <Image
        source={imageSourceMap[`sample_${name}`]}
        tintColor={colour}
        resizeMode="contain"
        style={styles.icon}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  ground: { alignItems: 'center', justifyContent: 'center' },
  icon: { width: '60%', height: '60%' },
});
