import { Text, type TextProps, type TextStyle } from 'react-native';

/** A sentence whose lines are about as long: no character stands alone on the last one. */
export function BalancedText({ style, ...text }: TextProps) {
  return <Text {...text} textBreakStrategy="balanced" style={[BROWSER, style]} />;
}

const BROWSER = { textWrap: 'balance' } as TextStyle;
