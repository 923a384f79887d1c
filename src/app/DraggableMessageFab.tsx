import { useEffect, useRef, useState } from 'react';
import {
  type GestureResponderEvent,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { onKeyPress } from '../platform/keyPress';
import { KEEPS_TOUCH } from '../ui/keepsTouch';
import { COLORS, SHADE, SPACE, TEXT } from '../ui/palette';
import { createLatest } from '../util/latest';
import {
  clampFab,
  FAB_SIZE,
  type FabPoint,
  messageFabBounds,
  readFabPoint,
  snapMessageFab,
  storeFabPoint,
} from './messageFabPosition';

/** A touch that strays no farther than this is a tap. */
const TAP_DISTANCE = 8;
const RESTING: FabPoint = { x: 0, y: 0 };

interface DraggableMessageFabProps {
  unread: number;
  onPress: () => void;
}

/** The message button. It can be dragged out of the way and stays there. */
export function DraggableMessageFab({ unread, onPress }: DraggableMessageFabProps) {
  const window = useWindowDimensions();
  const bounds = messageFabBounds(window, useSafeAreaInsets());
  const [point, setPoint] = useState<FabPoint>();
  const [offset, setOffset] = useState(RESTING);
  const touch = useRef({ startX: 0, startY: 0, offset: RESTING, moved: false });
  const position = clampFab(point ?? { x: bounds.maxX, y: bounds.maxY }, bounds);

  useEffect(() => {
    const latest = createLatest();
    const isOpen = latest.take();
    void readFabPoint().then((stored) => {
      if (isOpen() && stored) setPoint(stored);
    });
    return latest.drop;
  }, []);

  const grab = ({ nativeEvent }: GestureResponderEvent) => {
    const { pageX, pageY } = nativeEvent;
    touch.current = { startX: pageX, startY: pageY, offset: RESTING, moved: false };
  };
  const drag = ({ nativeEvent }: GestureResponderEvent) => {
    const { startX, startY, moved } = touch.current;
    const x = nativeEvent.pageX - startX;
    const y = nativeEvent.pageY - startY;
    touch.current.offset = { x, y };
    touch.current.moved = moved || Math.abs(x) > TAP_DISTANCE || Math.abs(y) > TAP_DISTANCE;
    setOffset({ x, y });
  };
  const letGo = () => {
    const { x, y } = touch.current.offset;
    const released = { x: position.x + x, y: position.y + y };
    const snapped = snapMessageFab(released, bounds, window.width);
    setPoint(snapped);
    setOffset(RESTING);
    void storeFabPoint(snapped);
  };
  const release = () => {
    letGo();
    if (!touch.current.moved) onPress();
  };

  return (
    <View
      accessible
      accessibilityRole="button"
      accessibilityLabel={unread > 0 ? `消息中心，${unread}条未读，可拖动` : '消息中心，可拖动'}
      accessibilityHint="拖动可调整位置，点击打开消息"
      {...onKeyPress(onPress)}
      onStartShouldSetResponder={() => true}
      onResponderGrant={grab}
      onResponderMove={drag}
      onResponderRelease={release}
      onResponderTerminate={letGo}
      style={[styles.fab, { left: position.x + offset.x, top: position.y + offset.y }]}
    >
      <SpeechBalloon />
      {unread > 0 && (
        <View style={styles.badge}>
          <Text style={styles.count}>{unread > 99 ? '99+' : unread}</Text>
        </View>
      )}
    </View>
  );
}

/** 💬, drawn by hand: not every browser has a letter for it. */
function SpeechBalloon() {
  return (
    <View style={styles.balloon}>
      <View style={styles.tail} />
      {[0, 1, 2].map((dot) => (
        <View key={dot} style={styles.dot} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  fab: {
    position: 'absolute',
    width: FAB_SIZE,
    height: FAB_SIZE,
    borderRadius: FAB_SIZE / 2,
    borderWidth: 2,
    borderColor: 'rgba(255, 255, 255, 0.35)',
    backgroundColor: COLORS.primary,
    boxShadow: '0 4px 12px rgba(43, 124, 255, 0.35)',
    alignItems: 'center',
    justifyContent: 'center',
    userSelect: 'none',
    ...KEEPS_TOUCH,
  },
  balloon: {
    width: 26,
    height: 19,
    marginBottom: 3,
    borderRadius: 8,
    backgroundColor: SHADE.white,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 3,
  },
  tail: {
    position: 'absolute',
    left: 6,
    bottom: -3,
    width: 8,
    height: 8,
    borderRadius: 1,
    backgroundColor: SHADE.white,
    transform: [{ rotate: '45deg' }],
  },
  dot: { width: 4, height: 4, borderRadius: 2, backgroundColor: COLORS.primary },
  badge: {
    position: 'absolute',
    // The border counts into the button: 2 outside the circle on both sides.
    top: -4,
    right: -4,
    minWidth: 20,
    height: 20,
    paddingHorizontal: SPACE.xs,
    borderRadius: 10,
    borderWidth: 1,
    borderColor: SHADE.white,
    backgroundColor: '#FF4D4F',
    alignItems: 'center',
    justifyContent: 'center',
  },
  count: { fontSize: TEXT.tiny, lineHeight: 14, fontWeight: '700', color: SHADE.white },
});
