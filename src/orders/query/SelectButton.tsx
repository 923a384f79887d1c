import type { Ref } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { imageSourceMap } from '../../ui/images';
import { INK, SPACE, TEXT, TOUCH } from '../../ui/palette';

interface SelectButtonProps {
  /** Gets the value's place; the button itself is as wide as the field. */
  ref?: Ref<View>;
  text: string;
  accessibilityLabel: string;
  /** Whether what it opens is open. */
  isOpen: boolean;
  onPress: () => void;
}

/** The value of a form field that is picked, not typed. */
export function SelectButton({ ref, text, isOpen, ...pressable }: SelectButtonProps) {
  return (
    <Pressable
      {...pressable}
      accessibilityRole="button"
      accessibilityState={{ expanded: isOpen }}
      style={styles.button}
    >
      <View ref={ref} collapsable={false} style={styles.value}>
        <Text style={styles.text}>{text}</Text>
        <Image
          source={imageSourceMap.minshop_arrow_down}
          tintColor={INK.idle}
          style={[styles.arrow, isOpen && styles.turned]}
        />
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { alignItems: 'flex-end' },
  value: { minHeight: TOUCH, flexDirection: 'row', alignItems: 'center', gap: SPACE.xs },
  text: { color: INK.text, fontSize: TEXT.body },
  arrow: { width: 12, height: 12 },
  turned: { transform: [{ rotate: '180deg' }] },
});
