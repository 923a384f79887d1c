import { Pressable, StyleSheet, Text, View } from 'react-native';
import { COLORS, SPACE, TEXT, TOUCH } from '../../ui/palette';
import { ShopFlowAgreeIcon } from '../../ui/shopFlowIcons';
import { TextLink } from '../../ui/TextLink';
import { openSelfMarketingProtocol, SELF_MARKETING_PROTOCOL } from './selfMarketing';

interface AgreementTickProps {
  isAgreed: boolean;
  onChange: (isAgreed: boolean) => void;
}

/** Without this tick no promotion is published. */
export function AgreementTick({ isAgreed, onChange }: AgreementTickProps) {
  return (
    <View style={styles.row}>
      <Pressable
        accessibilityRole="checkbox"
        accessibilityLabel="我已阅读并同意"
        accessibilityState={{ checked: isAgreed }}
        onPress={() => onChange(!isAgreed)}
        style={styles.tick}
      >
        <ShopFlowAgreeIcon checked={isAgreed} size={18} />
        <Text style={styles.text}>我已阅读并同意</Text>
      </Pressable>
      <TextLink label={SELF_MARKETING_PROTOCOL} onPress={openSelfMarketingProtocol} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', marginBottom: SPACE.s },
  tick: { minHeight: TOUCH, flexDirection: 'row', alignItems: 'center', gap: SPACE.s },
  text: { color: COLORS.textSecondary, fontSize: TEXT.small },
});
