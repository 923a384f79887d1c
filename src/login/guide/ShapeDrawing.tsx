import { StyleSheet, View, type ViewStyle } from 'react-native';

/** A plain shape in a field of 24 by 24: one with a border is a line, any other is filled. */
export interface Shape extends ViewStyle {
  /** Cut out of the shapes before it. */
  isGap?: boolean;
}

interface ShapeDrawingProps {
  shapes: readonly Shape[];
  size: number;
  color: string;
  /** The colour behind the drawing. */
  ground: string;
}

const FIELD = 24;

export function ShapeDrawing({ shapes, size, color, ground }: ShapeDrawingProps) {
  return (
    <View aria-hidden style={{ width: size, height: size }}>
      <View style={[styles.field, { transform: [{ scale: size / FIELD }] }]}>
        {shapes.map(({ isGap, ...shape }, position) => (
          <View
            // biome-ignore lint/suspicious/noArrayIndexKey: a drawing never changes its shapes.
            key={position}
            style={[
              styles.shape,
              shape,
              shape.borderWidth
                ? { borderColor: color }
                : { backgroundColor: isGap ? ground : color },
            ]}
          />
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  field: { width: FIELD, height: FIELD, transformOrigin: 'top left' },
  shape: { position: 'absolute' },
});
