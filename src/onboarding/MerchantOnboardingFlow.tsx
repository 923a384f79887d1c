import type { MerchantSettleLoginResume } from '../api/application/application';
import { ComingPage } from '../ui/ComingPage';

interface MerchantOnboardingFlowProps {
  /** Goes back from the first page. */
  onClose: () => void;
  /** 2: a merchant; 6: a service provider. */
  initialSettleTypeFromLogin: 2 | 6 | null;
  /** The unfinished application to go on with. */
  loggedInResume: MerchantSettleLoginResume | null;
  /** The application went through. */
  onCompleteToStoreProgress: (applicant: { mp: string }) => void;
}

/** The application for a shop. Its steps are still to come; nothing here is sent or stored. */
export function MerchantOnboardingFlow(props: MerchantOnboardingFlowProps) {
  const { onClose, initialSettleTypeFromLogin, loggedInResume } = props;
  return (
    <ComingPage
      title={initialSettleTypeFromLogin === 6 ? '服务商入驻' : '商家入驻'}
      subtitle={loggedInResume ? `${loggedInResume.mp} 的入驻申请尚未完成` : undefined}
      onBack={onClose}
    />
  );
}
