import type { ViewStyle } from 'react-native';

/** The ground of a view, as "to right, #2B7CFF, #8BB3FF 80%". Phone and browser name it differently. */
export function gradient(stops: string): ViewStyle {
  const paint = `linear-gradient(${stops})`;
  return { experimental_backgroundImage: paint, backgroundImage: paint } as ViewStyle;
}
