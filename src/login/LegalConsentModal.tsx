import { LegalDialog } from './LegalDialog';
import type { LegalLinks } from './LegalText';

interface LegalConsentModalProps extends LegalLinks {
  visible: boolean;
  onDisagree: () => unknown;
  onAgree: () => unknown;
}

/** Asks for the agreement that was not ticked before a login. */
export function LegalConsentModal({ onDisagree, ...dialog }: LegalConsentModalProps) {
  return (
    <LegalDialog
      {...dialog}
      title="服务协议及隐私保护"
      before="已阅读并同意"
      after="，禾嘉乐将严格保护你的个人信息安全。"
      textAlign="center"
      refuseText="不同意"
      agreeText="同意并继续"
      onRefuse={onDisagree}
      maxWidth={320}
    />
  );
}
