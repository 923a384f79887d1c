import { readNativeConsent, recordNativeConsent } from '../platform/consentModule';
import { getItem, setItem } from '../platform/keyValueStore';

const CONSENT = '@qiv_privacy_consent_agreed_v2';

let agreed = false;

/** Whether the user ever agreed to the privacy policy. A yes opens the app's requests. */
export async function getPrivacyConsentAgreed(): Promise<boolean> {
  if (await readNativeConsent()) {
    agreed = true;
    await setItem(CONSENT, '1').catch(() => {});
    return true;
  }
  if ((await getItem(CONSENT)) !== '1') return false;
  agreed = true;
  void recordNativeConsent();
  return true;
}

/** Until this is true no request is sent and nothing that identifies the phone is read. */
export function isPrivacyConsentAgreedSync(): boolean {
  return agreed;
}

export function markPrivacyConsentAgreedInMemory(): void {
  agreed = true;
}

export async function setPrivacyConsentAgreed(): Promise<void> {
  agreed = true;
  void recordNativeConsent();
  await setItem(CONSENT, '1');
}
