import { StyleSheet } from 'react-native';
import { type LegalLinks, LegalText } from '../login/LegalText';
import { CardDialog } from '../ui/CardDialog';
import { COLORS, TEXT } from '../ui/palette';

interface FirstLaunchPrivacyModalProps extends LegalLinks {
  visible: boolean;
  onReject: () => unknown;
  onAgree: () => unknown;
}

/** The first thing a new user sees; nothing leaves the phone before they agree. */
export function FirstLaunchPrivacyModal(props: FirstLaunchPrivacyModalProps) {
  const { visible, onReject, onAgree, ...links } = props;
  return (
    <CardDialog
      visible={visible}
      title="服务协议与隐私政策"
      maxWidth={340}
      onRequestClose={onReject}
      buttons={[
        { text: '拒绝', role: 'cancel', onPress: onReject },
        { text: '同意', onPress: onAgree },
      ]}
    >
      <LegalText
        {...links}
        before="欢迎使用禾嘉乐店宜通。我们非常重视您的个人信息和隐私保护。在使用我们的产品与服务前，请您认真阅读并充分理解"
        after="的全部内容。如您同意，请点击「同意」开始使用；如您不同意，请点击「拒绝」退出应用。"
        style={styles.body}
      />
    </CardDialog>
  );
}

const styles = StyleSheet.create({
  body: { fontSize: TEXT.body, lineHeight: 24, color: COLORS.textSecondary },
});
