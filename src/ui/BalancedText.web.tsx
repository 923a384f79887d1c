import { Text, type TextProps, type TextStyle } from 'react-native';

/** As on the phone; a browser knows by itself where a Chinese sentence may break. */
export function BalancedText({ style, ...text }: TextProps) {
  return <Text {...text} style={[SENTENCE, style]} />;
}

const SENTENCE = { textWrap: 'balance', wordBreak: 'keep-all' } as TextStyle;
