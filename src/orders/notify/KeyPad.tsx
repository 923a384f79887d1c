import { useState } from 'react';
import { Pressable, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { KEY_ROLE } from '../../platform/screenReader';
import { INK, SHADE, TOUCH } from '../../ui/palette';

const GAP = 1;

const heightOf = (key: number) => 3 * key + 2 * GAP;
export const LEAST_PAD = heightOf(TOUCH);

interface KeyPadProps {
  onDigit: (digit: string) => void;
  onDelete: () => void;
}

/** Digits as large as the window allows: four square keys fill its width, lower ones a low window. */
export function KeyPad({ onDigit, onDelete }: KeyPadProps) {
  const keyWidth = (useWindowDimensions().width - 3 * GAP) / 4;
  const [room, setRoom] = useState(Infinity);
  const keyHeight = Math.min(keyWidth, (room - 2 * GAP) / 3);

  const digits = (row: string) => (
    <View style={styles.row}>
      {[...row].map((digit) => (
        <Pressable
          key={digit}
          accessibilityRole={KEY_ROLE}
          accessibilityLabel={digit}
          accessibilityHint="输入数字"
          onPress={() => onDigit(digit)}
          style={({ pressed }) => [
            styles.key,
            { width: keyWidth, height: keyHeight },
            pressed && styles.pressed,
          ]}
        >
          <Text
            allowFontScaling={false}
            style={[
              styles.digit,
              { fontSize: Math.min(80, keyHeight * 0.83), lineHeight: keyHeight },
            ]}
          >
            {digit}
          </Text>
        </Pressable>
      ))}
    </View>
  );

  return (
    <View
      onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.height)}
      style={[styles.pad, styles.first, { flexBasis: heightOf(keyWidth), minHeight: LEAST_PAD }]}
    >
      <View style={styles.row}>
        <View style={styles.pad}>
          {digits('123')}
          {digits('456')}
        </View>
        <Pressable
          accessibilityRole={KEY_ROLE}
          accessibilityLabel="删除"
          accessibilityHint="删除已输入的最后一位数字"
          onPress={onDelete}
          style={({ pressed }) => [
            styles.key,
            styles.deleteKey,
            { width: keyWidth },
            pressed && styles.pressed,
          ]}
        >
          <Text style={styles.deleteText}>删除</Text>
        </Pressable>
      </View>
      {digits('7890')}
    </View>
  );
}

const styles = StyleSheet.create({
  pad: { gap: GAP },
  /** In a low window the keys make room first, and what is around them only when they can't. */
  first: { flexShrink: 100 },
  row: { flexDirection: 'row', gap: GAP },
  key: { alignItems: 'center', justifyContent: 'center', backgroundColor: '#EAEAEA' },
  pressed: { backgroundColor: '#CFD3DA' },
  digit: { color: '#4A4A4A', fontWeight: '500', textAlign: 'center' },
  deleteKey: { backgroundColor: SHADE.page },
  deleteText: { color: INK.text, fontSize: 20 },
});
