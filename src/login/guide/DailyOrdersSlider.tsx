import { useRef, useState } from 'react';
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';
import { KEEPS_TOUCH } from '../../ui/keepsTouch';
import { ONBOARDING } from '../../ui/onboardingKit/onboardingPalette';
import { SHADE } from '../../ui/palette';

interface DailyOrdersSliderProps {
  value: number;
  min: number;
  max: number;
  onChange: (value: number) => void;
  onDragChange: (isDragging: boolean) => void;
}

const THUMB = 22;

/** A touch anywhere on the strip takes the thumb along and keeps the page from scrolling. */
export function DailyOrdersSlider(props: DailyOrdersSliderProps) {
  const { value, min, max, onChange, onDragChange } = props;
  const [width, setWidth] = useState(0);
  /** The strip's left edge on the page. */
  const left = useRef(0);
  const span = Math.max(1, max - min);
  const fraction = toFraction((value - min) / span);

  const follow = ({ nativeEvent }: GestureResponderEvent) => {
    if (width === 0) return;
    onChange(Math.round(min + toFraction((nativeEvent.pageX - left.current) / width) * span));
  };
  const grab = (event: GestureResponderEvent) => {
    left.current = event.nativeEvent.pageX - event.nativeEvent.locationX;
    onDragChange(true);
    follow(event);
    // Without this answer Android lets the scroll view take the touch away.
    return true;
  };
  const letGo = () => onDragChange(false);

  return (
    <View
      accessible
      accessibilityRole="adjustable"
      accessibilityLabel="预计日均订单"
      accessibilityValue={{ min, max, now: value }}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      onStartShouldSetResponder={() => true}
      onMoveShouldSetResponder={() => true}
      onResponderTerminationRequest={() => false}
      onResponderGrant={grab}
      onResponderMove={follow}
      onResponderRelease={letGo}
      onResponderTerminate={letGo}
      style={styles.strip}
    >
      <View style={styles.track}>
        <View style={[styles.fill, { width: `${fraction * 100}%` }]} />
      </View>
      <View style={[styles.thumb, { left: Math.max(0, width * fraction - THUMB / 2) }]} />
    </View>
  );
}

function toFraction(part: number): number {
  return Math.min(1, Math.max(0, part));
}

const styles = StyleSheet.create({
  strip: { height: 36, justifyContent: 'center', userSelect: 'none', ...KEEPS_TOUCH },
  // A touch tells its place within what it hits, which has to be the strip itself.
  track: {
    height: 4,
    borderRadius: 2,
    backgroundColor: '#E8E8E8',
    overflow: 'hidden',
    pointerEvents: 'none',
  },
  fill: { height: '100%', backgroundColor: ONBOARDING.primary },
  thumb: {
    position: 'absolute',
    top: (36 - THUMB) / 2,
    width: THUMB,
    height: THUMB,
    borderRadius: THUMB / 2,
    borderWidth: 3,
    borderColor: SHADE.white,
    backgroundColor: ONBOARDING.primary,
    boxShadow: '0 1px 4px rgba(0, 0, 0, 0.25)',
    pointerEvents: 'none',
  },
});
