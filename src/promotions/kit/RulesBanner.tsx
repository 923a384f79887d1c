import { StyleSheet, Text, View } from 'react-native';
import { INK, RADIUS, SPACE, TEXT } from '../../ui/palette';
import { PROMO_REDUCE_CONFLICT_NOTE } from './promotionTexts';
import { openPromotionRules } from './selfMarketing';

/** Says at the top of a form what its promotion does to the shop's 满减. */
export function RulesBanner() {
  return (
    <View style={styles.banner}>
      <Text style={styles.text}>
        {PROMO_REDUCE_CONFLICT_NOTE}
        <Text accessibilityRole="link" onPress={openPromotionRules} style={styles.link}>
          具体规则&gt;
        </Text>
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  banner: { padding: SPACE.m, borderRadius: RADIUS.small, backgroundColor: '#FFF7E8' },
  text: { color: '#8A5A00', fontSize: TEXT.small, lineHeight: 20 },
  link: { color: INK.link },
});
