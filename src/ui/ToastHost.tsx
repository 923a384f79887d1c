import { useEffect, useRef, useState } from 'react';
import { Animated, StyleSheet, Text } from 'react-native';
import { TopLayer } from '../platform/TopLayer';
import { SHADE, SPACE, TEXT } from './palette';
import { registerToastPresenter } from './toast';

const FADE = 180;
const STAY = 2000;

/** The toast of a place that has none of its own: one at a time, over everything. */
export function ToastHost() {
  const [text, setText] = useState('');
  const [opacity] = useState(() => new Animated.Value(0));
  const hiding = useRef<ReturnType<typeof setTimeout>>(undefined);

  useEffect(() => {
    const fadeTo = (toValue: number) =>
      Animated.timing(opacity, { toValue, duration: FADE, useNativeDriver: false });
    const unregister = registerToastPresenter((next) => {
      clearTimeout(hiding.current);
      setText(next);
      opacity.setValue(0);
      fadeTo(1).start();
      hiding.current = setTimeout(() => {
        fadeTo(0).start(({ finished }) => {
          if (finished) setText('');
        });
      }, STAY);
    });
    return () => {
      clearTimeout(hiding.current);
      unregister();
    };
  }, [opacity]);

  if (!text) return null;
  return (
    <TopLayer>
      <Animated.View style={[styles.layer, { opacity }]}>
        <Text accessibilityLiveRegion="polite" style={styles.box}>
          {text}
        </Text>
      </Animated.View>
    </TopLayer>
  );
}

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    // Above the in-app web page, the highest of the layers.
    zIndex: 100001,
    elevation: 100001,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  box: {
    maxWidth: '80%',
    paddingVertical: SPACE.m,
    paddingHorizontal: 20,
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: 'rgba(0, 0, 0, 0.72)',
    color: SHADE.white,
    fontSize: TEXT.body,
    lineHeight: 22,
    textAlign: 'center',
  },
});
