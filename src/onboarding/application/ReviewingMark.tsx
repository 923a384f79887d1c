import { useEffect, useState } from 'react';
import { Animated, Easing, Image, StyleSheet, View } from 'react-native';
import { MOVES_BY_ITSELF } from '../../platform/animation';
import { imageSourceMap } from '../../ui/images';
import { ONBOARDING } from '../../ui/onboardingKit/onboardingPalette';

/** A circle that breathes, with a ring that goes out from it: something is being worked on. */
export function ReviewingMark() {
  const [breath] = useState(() => new Animated.Value(0));
  const [ring] = useState(() => new Animated.Value(0));

  useEffect(() => {
    const move = (value: Animated.Value, toValue: number, duration: number, easing: EasingCurve) =>
      Animated.timing(value, { toValue, duration, easing, useNativeDriver: MOVES_BY_ITSELF });
    const swing = Easing.inOut(Easing.ease);
    const motion = Animated.parallel([
      Animated.loop(
        Animated.sequence([move(breath, 1, 1000, swing), move(breath, 0, 1000, swing)]),
      ),
      Animated.loop(move(ring, 1, 1500, Easing.out(Easing.cubic))),
    ]);
    motion.start();
    return () => motion.stop();
  }, [breath, ring]);

  return (
    <View style={styles.place}>
      <Animated.View
        style={[
          styles.circle,
          styles.ring,
          {
            opacity: ring.interpolate({ inputRange: [0, 1], outputRange: [0.42, 0] }),
            transform: [
              { scale: ring.interpolate({ inputRange: [0, 1], outputRange: [1, 1.38] }) },
            ],
          },
        ]}
      />
      <Animated.View
        accessible
        accessibilityLabel="审核中"
        style={[
          styles.circle,
          {
            transform: [
              { scale: breath.interpolate({ inputRange: [0, 1], outputRange: [1, 1.08] }) },
            ],
          },
        ]}
      >
        <Image source={imageSourceMap.qiv_review_icon} style={styles.sign} />
      </Animated.View>
    </View>
  );
}

type EasingCurve = (value: number) => number;

const SIDE = 76;

const styles = StyleSheet.create({
  place: { width: SIDE, height: SIDE },
  circle: {
    width: SIDE,
    height: SIDE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: SIDE / 2,
    backgroundColor: ONBOARDING.primary,
  },
  ring: { position: 'absolute' },
  sign: { width: 38, height: 38 },
});
