import { disconnectMerchantPushBeforeLogout } from '../messaging/push/merchantPush';
import { removePickedFiles } from '../platform/pickedFile';
import { clearOnboardingSettleMp } from '../session/applicant';
import { resetMerchantImForDomainChange } from '../session/messagingRoutines';
import { beginLogout, clearAuth } from '../session/session';
import { resetStoreOpeningProgressForNewMerchant } from '../session/storeOpeningProgress';

/**
 * Ends the login step by step, and forgets an application with it. A failed step never keeps the merchant
 * logged in.
 */
export async function performLogout(): Promise<void> {
  const steps: (() => Promise<unknown>)[] = [
    beginLogout,
    // The push service is told with the stored login. The chat is left where it was ever loaded.
    disconnectMerchantPushBeforeLogout,
    resetMerchantImForDomainChange,
    clearAuth,
    clearOnboardingSettleMp,
    removePickedFiles,
    resetStoreOpeningProgressForNewMerchant,
  ];
  for (const step of steps) {
    try {
      await step();
    } catch {
      // The next step still runs.
    }
  }
}
