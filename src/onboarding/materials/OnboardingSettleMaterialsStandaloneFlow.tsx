import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { createLoad } from '../../records/load';
import { MerchantOnboardingFlow } from '../MerchantOnboardingFlow';
import { FlowWaiting } from '../opening/FlowWaiting';
import { findApplication } from './findApplication';

interface OnboardingSettleMaterialsStandaloneFlowProps {
  onCloseStandalone: () => void;
}

/** The settle materials of the store-opening hub: the application, opened to be changed. */
export function OnboardingSettleMaterialsStandaloneFlow({
  onCloseStandalone: close,
}: OnboardingSettleMaterialsStandaloneFlowProps) {
  const [found] = useState(() => createLoad(findApplication));
  const { data } = useStore(found.store);
  useEffect(() => void found.load(), [found]);
  if (!data) {
    return <FlowWaiting title="入驻资料" text="加载入驻进度…" from={found} onBack={close} />;
  }
  const { resume } = data;
  return (
    <MerchantOnboardingFlow
      loggedInResume={resume}
      resumeStageNavigationFromLogin={resume?.stage === 3 || resume?.stage === 4}
      skipEntityCaptcha
      treatStage5AsContinueEditing
      onClose={close}
      onCompleteToStoreProgress={close}
    />
  );
}
