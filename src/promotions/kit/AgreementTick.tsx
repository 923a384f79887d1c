import { AgreementLine } from '../../ui/forms/AgreementLine';
import { openSelfMarketingProtocol, SELF_MARKETING_PROTOCOL } from './selfMarketing';

interface AgreementTickProps {
  isAgreed: boolean;
  onChange: (isAgreed: boolean) => void;
}

/** Without this tick no promotion is published. */
export function AgreementTick(tick: AgreementTickProps) {
  return (
    <AgreementLine
      {...tick}
      agreement={SELF_MARKETING_PROTOCOL}
      onOpen={openSelfMarketingProtocol}
    />
  );
}
