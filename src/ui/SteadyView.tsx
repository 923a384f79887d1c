import { View, type ViewProps } from 'react-native';

/**
 * Holds lists or whole pages that are hidden or dimmed at times. The phone gives a plain view no
 * place of its own on the screen until it needs one, and would then move all that it holds: lists
 * stop scrolling and pictures flicker.
 */
export function SteadyView(props: ViewProps) {
  return <View collapsable={false} {...props} />;
}
