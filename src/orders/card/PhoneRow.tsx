import type { ReactNode } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { type ImageKey, imageSourceMap } from '../../ui/images';
import { INK, SPACE, TEXT, TOUCH } from '../../ui/palette';

interface PhoneRowProps {
  phone: string;
  onCall: (phone: string) => void;
  /** What stands before the number. */
  caption?: string;
  picture?: ImageKey;
  color?: string;
  /** Stands at the right end and is no part of the button. */
  children?: ReactNode;
}

/** A customer's phone number; a press on it calls. Some orders come without one. */
export function PhoneRow({
  phone,
  onCall,
  caption = '电话 ',
  picture = 'tel',
  color = INK.text,
  children,
}: PhoneRowProps) {
  return (
    <View style={styles.row}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={phone ? `拨打电话 ${phone}` : '拨打电话，号码暂无'}
        accessibilityHint="打开系统拨号"
        disabled={!phone}
        onPress={() => onCall(phone)}
        style={({ pressed }) => [styles.button, pressed && styles.pressed]}
      >
        <Text style={[styles.phone, { color }]}>
          <Text style={styles.caption}>{caption}</Text>
          {phone}
        </Text>
        {!!phone && <Image source={imageSourceMap[picture]} style={styles.picture} />}
      </Pressable>
      {children}
    </View>
  );
}

const LINE = 21;
/** How far the button reaches over the lines above and below. They stand 2 apart from this one, as from any. */
const REACH = (TOUCH - LINE) / 2;

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginVertical: 2 - REACH,
    zIndex: 1,
  },
  button: { flexDirection: 'row', alignItems: 'center', paddingVertical: REACH, gap: SPACE.s },
  pressed: { opacity: 0.6 },
  caption: { color: INK.secondary },
  phone: { fontSize: TEXT.body, lineHeight: LINE },
  picture: { width: 16, height: 16 },
});
