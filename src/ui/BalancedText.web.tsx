import { Text, type TextProps, type TextStyle } from 'react-native';

/** As on the phone; a browser knows by itself where a Chinese sentence may break. */
export function BalancedText({ style, ...text }: TextProps) {
  const isOnePhrase = /^[\u4e00-\u9fff]+$/.test(String(text.children));
  return <Text {...text} style={[BALANCED, !isOnePhrase && SENTENCE, style]} />;
}

const BALANCED = { textWrap: 'balance' } as TextStyle;
/** A phrase that needs two lines itself would leave its last character alone there. */
const SENTENCE = { wordBreak: 'keep-all' } as TextStyle;
