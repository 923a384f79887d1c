import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { resolveLoginMerchantMp } from '../../api/accounts/accountRoles';
import {
  buildMerchantSettleLoginResumeFromInfoResult,
  type MerchantSettleLoginResume,
  mergeSettleInfoDraftFromApiData,
  postMerchantSettleInfo,
} from '../../api/application/application';
import type { ApiResult } from '../../net/answer';
import { createLoad } from '../../records/load';
import { whenActed } from '../../records/underWay';
import { applicationOf } from '../application/wizard';
import { MerchantOnboardingFlow } from '../MerchantOnboardingFlow';
import { FlowWaiting } from '../opening/FlowWaiting';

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

/** Without an answer nothing opens: a save would replace papers that were never seen. */
async function findApplication(): Promise<ApiResult<{ resume?: MerchantSettleLoginResume }>> {
  const mobile = await resolveLoginMerchantMp();
  if (!mobile.success) return mobile;
  const mp = mobile.data;
  if (!mp) return { success: true, data: {} };
  // A step that was left while it was saved would otherwise open with what stood there before.
  await whenActed((on) => on === applicationOf(mp));
  const answer = await postMerchantSettleInfo(mp);
  if (!answer.success) return answer;
  // The application of a shop that has long been trading has no stage.
  const resume = buildMerchantSettleLoginResumeFromInfoResult(mp, answer) ?? {
    mp,
    stage: 0,
    infoDraft: mergeSettleInfoDraftFromApiData(answer.data),
  };
  return { success: true, data: { resume } };
}
