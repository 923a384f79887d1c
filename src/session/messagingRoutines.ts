/**
 * What others start in messaging, which stands above this floor: push and chat each register
 * themselves once they are loaded. Until then nothing happens, and nothing ever fails.
 */
export interface MessagingRoutines {
  syncMerchantPushRegistration(): Promise<void>;
  resetMerchantImForDomainChange(): Promise<void>;
  requestMerchantImConversationsRefresh(): void;
}

let routines: Partial<MessagingRoutines> = {};

export function registerMessagingRoutines(messaging: Partial<MessagingRoutines>): void {
  routines = { ...routines, ...messaging };
}

/** After a failure the next login or environment change registers again. */
export const syncMerchantPushRegistration = () => run('syncMerchantPushRegistration');

/** After a failure the next use of the chat signs in again. */
export const resetMerchantImForDomainChange = () => run('resetMerchantImForDomainChange');

/** A push tells of a message. */
export function requestMerchantImConversationsRefresh(): void {
  void run('requestMerchantImConversationsRefresh');
}

async function run(name: keyof MessagingRoutines): Promise<void> {
  try {
    await routines[name]?.();
  } catch {
    // Told to nobody on purpose.
  }
}
