import { logoutMerchantIm } from '../messaging/chat/merchantIm';
import { disconnectMerchantPushBeforeLogout } from '../messaging/push/merchantPush';
import { removePickedFiles } from '../platform/pickedFile';
import { clearOnboardingSettleMp } from '../session/applicant';
import { clearAuth } from '../session/session';

/** Ends the login step by step; a failed step never keeps the merchant logged in. */
export async function performLogout(onLogout: () => unknown): Promise<void> {
  const steps = [
    // Needs the stored login.
    disconnectMerchantPushBeforeLogout,
    logoutMerchantIm,
    clearAuth,
    clearOnboardingSettleMp,
    removePickedFiles,
    onLogout,
  ];
  for (const step of steps) {
    try {
      await step();
    } catch {
      // The next step still runs.
    }
  }
}
