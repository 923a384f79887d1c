import { View, type ViewProps, type ViewStyle } from 'react-native';

interface GradientViewProps extends ViewProps {
  /** From the first edge to the last, evenly spread. */
  colors: readonly string[];
  /** As CSS has it: "to bottom", "to right", "160deg". */
  direction?: string;
}

export function GradientView({
  colors,
  direction = 'to bottom',
  style,
  ...rest
}: GradientViewProps) {
  const gradient = `linear-gradient(${direction}, ${colors.join(', ')})`;
  // The phone and the browser know the same gradient by two names.
  const painted = {
    experimental_backgroundImage: gradient,
    backgroundImage: gradient,
  } as ViewStyle;
  return <View style={[painted, style]} {...rest} />;
}
