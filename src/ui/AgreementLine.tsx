import { Pressable, StyleSheet, Text, View } from 'react-native';
import { COLORS, SPACE, TEXT, TOUCH } from './palette';
import { ShopFlowCheckIcon } from './shopFlowIcons';
import { TextLink } from './TextLink';

interface AgreementLineProps {
  /** As it is called in the line, which opens it: "《商家自营销协议》". */
  agreement: string;
  openLabel?: string;
  text?: string;
  /** What the box is called when it is spoken. */
  accessibilityLabel?: string;
  isAgreed: boolean;
  onChange: (isAgreed: boolean) => void;
  onOpen: () => unknown;
}

/** A box to tick, and what one agrees to with it. */
export function AgreementLine({
  agreement,
  openLabel = agreement,
  text = '我已阅读并同意',
  accessibilityLabel = text,
  isAgreed,
  onChange,
  onOpen,
}: AgreementLineProps) {
  return (
    <View style={styles.row}>
      <Pressable
        accessibilityRole="checkbox"
        accessibilityLabel={accessibilityLabel}
        accessibilityState={{ checked: isAgreed }}
        onPress={() => onChange(!isAgreed)}
        style={styles.tick}
      >
        <ShopFlowCheckIcon selected={isAgreed} size={20} />
        <Text style={styles.text}>{text}</Text>
      </Pressable>
      <TextLink label={agreement} accessibilityLabel={openLabel} onPress={onOpen} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', marginBottom: SPACE.s },
  tick: { minHeight: TOUCH, flexDirection: 'row', alignItems: 'center', gap: SPACE.s },
  text: { color: COLORS.textSecondary, fontSize: TEXT.small },
});
