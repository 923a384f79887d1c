import { Image, Pressable, StyleSheet, View } from 'react-native';
import { showOptions } from '../../ui/actionSheet';
import { imageSourceMap } from '../../ui/images';
import { KEEPS_TOUCH } from '../../ui/keepsTouch';
import { TOUCH } from '../../ui/palette';
import type { RowDrag } from './rowDrag';

interface DragHandleProps {
  name: string;
  index: number;
  count: number;
  disabled: boolean;
  drag: RowDrag;
  onGrab: (at: number) => void;
  onMove: (to: number) => void;
}

/**
 * By this a row is dragged. A press offers the places to which it can go, for the keyboard, for a
 * screen reader, and for whoever has far to go.
 */
export function DragHandle({
  name,
  index,
  count,
  disabled,
  drag,
  onGrab,
  onMove,
}: DragHandleProps) {
  function offerPlaces(): void {
    const last = count - 1;
    const places = [
      { label: '移到最前', to: 0 },
      { label: '上移一位', to: index - 1 },
      { label: '下移一位', to: index + 1 },
      { label: '移到最后', to: last },
    ];
    const options = places
      .filter(({ to }) => to >= 0 && to <= last && to !== index)
      .map(({ label, to }) => ({ label, onPress: () => onMove(to) }));
    if (options.length > 0) showOptions(name, options);
  }

  function letGo(): void {
    const move = drag.release();
    if (move) onMove(move.to);
    else offerPlaces();
  }

  return (
    <View
      onStartShouldSetResponder={() => !disabled}
      // The list must not scroll away under the finger.
      onResponderGrant={({ nativeEvent }) => {
        onGrab(nativeEvent.pageY);
        return true;
      }}
      onResponderMove={({ nativeEvent }) => drag.move(nativeEvent.pageY)}
      onResponderRelease={letGo}
      onResponderTerminationRequest={() => false}
      onResponderTerminate={() => void drag.release()}
      style={styles.handle}
    >
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`拖动排序 ${name}`}
        disabled={disabled}
        onPress={offerPlaces}
        style={styles.button}
      >
        <Image
          source={imageSourceMap.icon_sort_default}
          style={[styles.icon, disabled && styles.idle]}
        />
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  handle: { width: TOUCH, minHeight: TOUCH, ...KEEPS_TOUCH },
  /** A finger reaches through it, to the handle. */
  button: { flex: 1, alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
  icon: { width: 22, height: 22 },
  idle: { opacity: 0.3 },
});
