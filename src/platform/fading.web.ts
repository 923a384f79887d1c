import { StyleSheet, type ViewStyle } from 'react-native';

/**
 * The style of what is seen for `total` milliseconds, its coming and going included. The browser
 * fades by itself, so the first screen does without the animation library.
 */
export function fadeInAndOut(total: number, fade: number): object {
  const at = (time: number) => `${(100 * time) / total}%`;
  const styles: Record<string, ViewStyle> = {
    fading: {
      animationDuration: `${total}ms`,
      animationFillMode: 'forwards',
      animationKeyframes: {
        '0%': { opacity: 0 },
        [at(fade)]: { opacity: 1 },
        [at(total - fade)]: { opacity: 1 },
        '100%': { opacity: 0 },
      },
    } as object,
  };
  return StyleSheet.create(styles).fading ?? {};
}
