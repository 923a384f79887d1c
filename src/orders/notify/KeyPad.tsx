import { useRef, useState } from 'react';
import {
  type GestureResponderEvent,
  type NativeTouchEvent,
  Pressable,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
} from 'react-native';
import { KEY_ROLE } from '../../platform/screenReader';
import { useAlertsAbove } from '../../ui/layers/alertPlace';
import { INK, SHADE, TOUCH } from '../../ui/palette';

const GAP = 1;
const DELETE = '<';
/** As they stand. The key that deletes reaches over two rows. */
const KEYS = ['123<', '456<', '7890'];

const heightOf = (key: number) => 3 * key + 2 * GAP;
export const LEAST_PAD = heightOf(TOUCH);

interface KeyPadProps {
  onDigit: (digit: string) => void;
  onDelete: () => void;
}

/** Digits as large as the window allows: four square keys fill its width, lower ones a low window. */
export function KeyPad({ onDigit, onDelete }: KeyPadProps) {
  useAlertsAbove();
  const pad = useRef<View>(null);
  /** Where touches find the pad. `getBoundingClientRect` is off by the status bar on a phone. */
  const corner = useRef({ left: 0, top: 0 });
  const keyWidth = (useWindowDimensions().width - 3 * GAP) / 4;
  const [room, setRoom] = useState(Infinity);
  const keyHeight = Math.min(keyWidth, (room - 2 * GAP) / 3);
  /** The key under a finger that is alone so far. */
  const waiting = useRef<string>(undefined);

  function type(key: string | undefined) {
    if (key === DELETE) onDelete();
    else if (key) onDigit(key);
  }

  /** A browser answers later: by the first touch it must be known already. */
  function measure() {
    pad.current?.measure((_x, _y, _width, _height, left, top) => {
      corner.current = { left, top };
    });
  }

  /** Android tells the key under the first finger of all the others, too. */
  function keyAt({ pageX, pageY }: NativeTouchEvent) {
    const { left, top } = corner.current;
    const row = KEYS[Math.floor((pageY - top) / (keyHeight + GAP))];
    return row?.[Math.floor((pageX - left) / (keyWidth + GAP))];
  }

  /**
   * A phone lets but one finger at a time press a button, and whoever types fast puts the next one down before the
   * last is up. From then on each key counts as it is touched.
   */
  const pressing = (key: string) => ({
    onTouchStart({ nativeEvent: { touches, changedTouches } }: GestureResponderEvent) {
      const isAlone = touches.length === 1;
      if (isAlone) measure();
      else [waiting.current, ...Array.from(changedTouches, keyAt)].forEach(type);
      waiting.current = isAlone ? key : undefined;
    },
    onPress({ nativeEvent }: GestureResponderEvent) {
      // A screen reader presses without a touch, and so does a browser.
      if (waiting.current || !nativeEvent.touches) type(key);
      waiting.current = undefined;
    },
  });

  const digits = (row: string) => (
    <View style={styles.row}>
      {[...row].map((digit) => (
        <Pressable
          key={digit}
          accessibilityRole={KEY_ROLE}
          accessibilityLabel={digit}
          accessibilityHint="输入数字"
          {...pressing(digit)}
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
      ref={pad}
      onLayout={({ nativeEvent }) => {
        setRoom(nativeEvent.layout.height);
        measure();
      }}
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
          {...pressing(DELETE)}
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
