import { Children } from 'react';
import { Text, type TextProps } from 'react-native';
import { brokenAfterSigns } from '../util/text';

/**
 * A sentence whose lines are about as long, and end after its signs: no word is torn apart, and no character
 * stands alone on the last one.
 */
export function BalancedText({ children, ...text }: TextProps) {
  const parts = Children.toArray(children);
  const isPlain = parts.every((part) => typeof part !== 'object');
  return (
    <Text
      // What holds the characters together would be spoken as a pause after each.
      accessibilityLabel={isPlain ? parts.join('') : undefined}
      {...text}
      textBreakStrategy="balanced"
    >
      {Children.map(children, (part) => (typeof part === 'string' ? brokenAfterSigns(part) : part))}
    </Text>
  );
}
