import type { ReactNode } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { ModalLayer } from './ModalLayer';

interface DimmedLayerProps {
  /** What a screen reader calls it: its title. */
  name: string;
  /** The back key was pressed, or the dimmed screen. */
  onClose: () => void;
  children: ReactNode;
  /** Places the children, which stand in the middle. */
  style?: StyleProp<ViewStyle>;
  /** How dark the screen below becomes, from 0 to 1. */
  dimming?: number;
}

/** Lies over the dimmed screen until it is closed. */
export function DimmedLayer({ name, onClose, children, style, dimming = 0.45 }: DimmedLayerProps) {
  return (
    <ModalLayer name={name} onRequestClose={onClose}>
      <View style={[styles.layer, style]}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="关闭"
          onPress={onClose}
          style={[StyleSheet.absoluteFill, { backgroundColor: `rgba(0, 0, 0, ${dimming})` }]}
        />
        {children}
      </View>
    </ModalLayer>
  );
}

const styles = StyleSheet.create({
  layer: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
