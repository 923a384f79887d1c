import { StyleSheet, Text, View } from 'react-native';
import type { PromotionActConfig } from '../../api/promotions/promotionActConfig';
import { INK, SPACE, TEXT } from '../../ui/palette';

/** What the service has to say about promotions, if anything. */
export function PromotionConfigIntro({ actConfig }: { actConfig?: PromotionActConfig }) {
  const texts = [actConfig?.promotion_description, actConfig?.promotion_rule].flatMap(
    (text) => text?.trim() || [],
  );
  if (texts.length === 0) return null;
  return (
    <View style={styles.texts}>
      {texts.map((text) => (
        <Text key={text} style={styles.text}>
          {text}
        </Text>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  texts: { gap: SPACE.xs },
  text: { color: INK.secondary, fontSize: TEXT.small, lineHeight: 20 },
});
