import { Image, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { ShapeDrawing } from './ShapeDrawing';
import { SHOP_SYMBOLS } from './shopSymbols';
import type { ShopTypeTile } from './shopTypes';

export type ShopSign = Pick<ShopTypeTile, 'icon' | 'iconColor'>;

interface SamplePictureProps {
  uri: string;
  /** Stays in view where the picture cannot be loaded. */
  sign: ShopSign;
  signSize: number;
  ground: string;
  style: StyleProp<ViewStyle>;
}

export function SamplePicture({ uri, sign, signSize, ground, style }: SamplePictureProps) {
  return (
    <View style={[styles.place, { backgroundColor: ground }, style]}>
      <ShapeDrawing
        shapes={SHOP_SYMBOLS[sign.icon]}
        size={signSize}
        color={sign.iconColor}
        ground={ground}
      />
      <Image source={{ uri }} resizeMode="cover" style={StyleSheet.absoluteFill} />
    </View>
  );
}

const styles = StyleSheet.create({
  place: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
});
