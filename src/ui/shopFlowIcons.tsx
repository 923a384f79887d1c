import {
  Image,
  type ImageStyle,
  type StyleProp,
  StyleSheet,
  Text,
  View,
  type ViewStyle,
} from 'react-native';
import { type ImageKey, imageSourceMap } from './images';
import { COLORS, SHADE } from './palette';

interface MarkProps {
  size?: number;
  style?: StyleProp<ViewStyle>;
}

/** A check box. */
export function ShopFlowCheckIcon({
  selected,
  size = 22,
  style,
}: MarkProps & { selected: boolean }) {
  const radius = Math.max(2, Math.round(size * 0.18));
  return selected ? (
    <CheckMark size={size} radius={radius} style={style} />
  ) : (
    <Unmarked picture="btn_choose_default" size={size} style={style} />
  );
}

export function ShopFlowRadioIcon({
  selected,
  size = 16,
  style,
}: MarkProps & { selected: boolean }) {
  return selected ? (
    <CheckMark size={size} radius={size / 2} style={style} />
  ) : (
    <Unmarked picture="qiv_unselect_printer_icon" size={size} style={style} />
  );
}

/** The small box in front of an agreement. */
export function ShopFlowAgreeIcon({ checked, size = 14, style }: MarkProps & { checked: boolean }) {
  return checked ? (
    <CheckMark size={size} radius={2} style={style} />
  ) : (
    <Unmarked picture="qiv_coupon2_icon" size={size} style={style} />
  );
}

/** A round plus. */
export function BrandCirclePlusIcon({
  size = 16,
  color = COLORS.primary,
  style,
}: MarkProps & { color?: string }) {
  const thickness = Math.max(1.5, Math.round(size * 0.12 * 10) / 10);
  const length = Math.max(6, Math.round(size * 0.48));
  const borderRadius = thickness / 2;
  return (
    <View
      style={[
        styles.mark,
        { width: size, height: size, borderRadius: size / 2, backgroundColor: color },
        style,
      ]}
    >
      <View style={[styles.bar, { width: length, height: thickness, borderRadius }]} />
      <View style={[styles.bar, { width: thickness, height: length, borderRadius }]} />
    </View>
  );
}

function CheckMark({
  size,
  radius,
  style,
}: {
  size: number;
  radius: number;
  style: StyleProp<ViewStyle>;
}) {
  const fontSize = size <= 14 ? 8 : size <= 18 ? 9 : size <= 20 ? 10 : 11;
  return (
    <View
      style={[
        styles.mark,
        { width: size, height: size, borderRadius: radius, backgroundColor: COLORS.primary },
        style,
      ]}
    >
      <Text style={[styles.check, { fontSize, lineHeight: fontSize + 2 }]}>✓</Text>
    </View>
  );
}

function Unmarked({
  picture,
  size,
  style,
}: {
  picture: ImageKey;
  size: number;
  style: StyleProp<ViewStyle>;
}) {
  return (
    <Image
      source={imageSourceMap[picture]}
      resizeMode="contain"
      style={[{ width: size, height: size }, style as StyleProp<ImageStyle>]}
    />
  );
}

const styles = StyleSheet.create({
  mark: { alignItems: 'center', justifyContent: 'center' },
  check: { marginTop: -1, color: SHADE.white, fontWeight: '700' },
  bar: { position: 'absolute', backgroundColor: SHADE.white },
});
