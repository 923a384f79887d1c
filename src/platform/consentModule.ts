import { NativeModules } from 'react-native';

interface ConsentModule {
  isAgreed?(): Promise<boolean>;
  setAgreed?(): Promise<void>;
}

/** The app's native side keeps the consent too. It, and each of its calls, may be missing or fail. */
export async function readNativeConsent(): Promise<boolean> {
  try {
    return (await consentModule()?.isAgreed?.()) === true;
  } catch {
    return false;
  }
}

export async function recordNativeConsent(): Promise<void> {
  try {
    await consentModule()?.setAgreed?.();
  } catch {
    // The stored consent holds without it.
  }
}

function consentModule(): ConsentModule | undefined {
  return NativeModules.QivPrivacyConsent;
}
