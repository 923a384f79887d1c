import { disconnectMerchantPushBeforeLogout } from '../messaging/push/merchantPush';
import { removePickedFiles } from '../platform/pickedFile';
import { clearOnboardingSettleMp } from '../session/applicant';
import { resetMerchantImForDomainChange } from '../session/messagingRoutines';
import { beginLogout, clearAuth } from '../session/session';
import { resetStoreOpeningProgressForNewMerchant } from '../session/storeOpeningProgress';

/** Ends the login step by step; a failed step never keeps the merchant logged in. */
export async function performLogout(): Promise<void> {
  await endLogin();
  await inTurn(clearOnboardingSettleMp, removePickedFiles, resetStoreOpeningProgressForNewMerchant);
}

/** Ends the login alone: what is known of an application for a shop stays. */
export function endLogin(): Promise<void> {
  // The push service is told with the stored login. The chat is left where it was ever loaded.
  return inTurn(
    beginLogout,
    disconnectMerchantPushBeforeLogout,
    resetMerchantImForDomainChange,
    clearAuth,
  );
}

async function inTurn(...steps: (() => Promise<unknown>)[]): Promise<void> {
  for (const step of steps) {
    try {
      await step();
    } catch {
      // The next step still runs.
    }
  }
}
