import { type StyleProp, StyleSheet, Text, type TextStyle } from 'react-native';
import { LOGIN_BLUE } from '../ui/palette';

export interface LegalLinks {
  onOpenUserAgreement: () => void;
  onOpenPrivacyPolicy: () => void;
}

interface LegalTextProps extends LegalLinks {
  before: string;
  after?: string;
  style?: StyleProp<TextStyle>;
}

/** A sentence about the two legal texts, each of which opens when its name is tapped. */
export function LegalText(props: LegalTextProps) {
  const { before, after, style, onOpenUserAgreement, onOpenPrivacyPolicy } = props;
  return (
    <Text style={style}>
      {before}
      <Text accessibilityRole="link" onPress={onOpenUserAgreement} style={styles.link}>
        《禾嘉乐用户服务协议》
      </Text>
      和
      <Text accessibilityRole="link" onPress={onOpenPrivacyPolicy} style={styles.link}>
        《禾嘉乐店宜通隐私政策》
      </Text>
      {after}
    </Text>
  );
}

const styles = StyleSheet.create({
  link: { color: LOGIN_BLUE, fontWeight: '700' },
});
