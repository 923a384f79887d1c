/**
 * What a login or another environment starts in messaging, which stands above this floor and
 * registers itself at start-up. Until then both do nothing. Both may be started at any time and
 * never fail.
 */
export interface MessagingRoutines {
  syncMerchantPushRegistration(): Promise<void>;
  resetMerchantImForDomainChange(): Promise<void>;
}

let routines: MessagingRoutines | undefined;

export function registerMessagingRoutines(messaging: MessagingRoutines): void {
  routines = messaging;
}

export async function syncMerchantPushRegistration(): Promise<void> {
  try {
    await routines?.syncMerchantPushRegistration();
  } catch {
    // The next login or environment change registers again.
  }
}

export async function resetMerchantImForDomainChange(): Promise<void> {
  try {
    await routines?.resetMerchantImForDomainChange();
  } catch {
    // The next use of the chat signs in again.
  }
}
