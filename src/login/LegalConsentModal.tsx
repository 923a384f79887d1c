import { StyleSheet } from 'react-native';
import { CardDialog } from '../ui/CardDialog';
import { COLORS, TEXT } from '../ui/palette';
import { type LegalLinks, LegalText } from './LegalText';

interface LegalConsentModalProps extends LegalLinks {
  visible: boolean;
  onDisagree: () => unknown;
  onAgree: () => unknown;
}

/** Asks for the agreement that was not ticked before a login. */
export function LegalConsentModal(props: LegalConsentModalProps) {
  const { visible, onDisagree, onAgree, ...links } = props;
  return (
    <CardDialog
      visible={visible}
      title="服务协议及隐私保护"
      maxWidth={320}
      onRequestClose={onDisagree}
      buttons={[
        { text: '不同意', role: 'cancel', onPress: onDisagree },
        { text: '同意并继续', onPress: onAgree },
      ]}
    >
      <LegalText
        {...links}
        before="已阅读并同意"
        after="，禾嘉乐将严格保护你的个人信息安全。"
        style={styles.body}
      />
    </CardDialog>
  );
}

const styles = StyleSheet.create({
  body: {
    fontSize: TEXT.body,
    lineHeight: 24,
    color: COLORS.textSecondary,
    textAlign: 'center',
  },
});
