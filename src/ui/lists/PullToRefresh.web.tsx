import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import { COLORS, INK, TEXT } from '../palette';

interface PullToRefreshProps {
  /** False while a finger is busy with something else, as with dragging a row. */
  enabled?: boolean;
  refreshing: boolean;
  onRefresh: () => void;
}

/** The room above the list: this much must be pulled open, and stays open while the list loads. */
const ROOM = 56;

/**
 * The refresh control of a list: `refreshControl={<PullToRefresh … />}`. A finger or the mouse pulls
 * the list down from its top; the keyboard and a screen reader find a button there.
 */
export function PullToRefresh({ enabled = true, refreshing, onRefresh }: PullToRefreshProps) {
  const room = useRef<View>(null);
  const [pulled, setPulled] = useState(0);
  const pull = useEffectEvent((distance: number) => setPulled(enabled ? distance : 0));
  const release = useEffectEvent((distance: number) => {
    setPulled(0);
    if (enabled && distance >= ROOM && !refreshing) onRefresh();
  });
  useEffect(() => {
    // The list puts its refresh control first into the element that scrolls.
    const list = (room.current as unknown as HTMLElement).parentElement;
    return list
      ? watchPulls(
          list,
          (distance) => pull(distance),
          (distance) => release(distance),
        )
      : undefined;
  }, []);

  return (
    <View ref={room} style={[styles.room, { height: refreshing ? ROOM : pulled }]}>
      {refreshing ? (
        <ActivityIndicator accessibilityLabel="正在刷新" color={COLORS.primary} />
      ) : (
        <Text aria-hidden style={styles.hint}>
          {pulled >= ROOM ? '松开刷新' : '下拉刷新'}
        </Text>
      )}
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="刷新列表"
        disabled={refreshing}
        onPress={onRefresh}
        style={styles.button}
      />
    </View>
  );
}

/**
 * Follows a drag that begins at the top of the list and goes down. Any other movement is left to
 * the browser, which scrolls.
 */
function watchPulls(
  list: HTMLElement,
  onPull: (distance: number) => void,
  onRelease: (distance: number) => void,
): () => void {
  const watching = new AbortController();
  const { signal } = watching;
  let start: { x: number; y: number } | null = null;
  let pulling = false;
  let distance = 0;

  const press = ({ clientX, clientY }: Touch | MouseEvent) => {
    start = list.scrollTop <= 0 ? { x: clientX, y: clientY } : null;
    pulling = false;
    distance = 0;
  };
  const move = (event: Event, { clientX, clientY }: Touch | MouseEvent) => {
    if (!start) return;
    const down = clientY - start.y;
    if (!pulling && down <= Math.abs(clientX - start.x)) {
      start = null;
      return;
    }
    pulling = true;
    if (event.cancelable) event.preventDefault();
    getSelection()?.removeAllRanges();
    distance = Math.min(Math.max(0, down / 2), ROOM * 1.5);
    onPull(distance);
  };
  const lift = () => {
    if (pulling) {
      if (distance > 4) ignoreNextClick(list);
      onRelease(distance);
    }
    start = null;
    pulling = false;
  };

  list.addEventListener('touchstart', (event) => press(event.touches[0] as Touch), {
    passive: true,
    signal,
  });
  list.addEventListener('touchmove', (event) => move(event, event.touches[0] as Touch), {
    passive: false,
    signal,
  });
  list.addEventListener('touchend', lift, { signal });
  list.addEventListener('touchcancel', lift, { signal });
  list.addEventListener('mousedown', press, { signal });
  window.addEventListener('mousemove', (event) => move(event, event), { signal });
  window.addEventListener('mouseup', lift, { signal });
  return () => watching.abort();
}

/** The mouse let go over a row that it only dragged. */
function ignoreNextClick(list: HTMLElement): void {
  const ignore = (event: MouseEvent) => event.stopPropagation();
  list.addEventListener('click', ignore, { capture: true, once: true });
  setTimeout(() => list.removeEventListener('click', ignore, { capture: true }));
}

const styles = StyleSheet.create({
  room: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  hint: { fontSize: TEXT.small, color: INK.secondary },
  button: { position: 'absolute', width: 1, height: 1, opacity: 0 },
});
