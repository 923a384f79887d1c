import { LegalDialog } from '../login/LegalDialog';
import type { LegalLinks } from '../login/LegalText';

interface FirstLaunchPrivacyModalProps extends LegalLinks {
  visible: boolean;
  onReject: () => unknown;
  onAgree: () => unknown;
}

/** The first thing a new user sees; nothing leaves the phone before they agree. */
export function FirstLaunchPrivacyModal({ onReject, ...dialog }: FirstLaunchPrivacyModalProps) {
  return (
    <LegalDialog
      {...dialog}
      title="服务协议与隐私政策"
      before="欢迎使用禾嘉乐店宜通。我们非常重视您的个人信息和隐私保护。在使用我们的产品与服务前，请您认真阅读并充分理解"
      after="的全部内容。如您同意，请点击「同意」开始使用；如您不同意，请点击「拒绝」退出应用。"
      refuseText="拒绝"
      agreeText="同意"
      onRefuse={onReject}
      maxWidth={340}
    />
  );
}
