import { Linking } from 'react-native';

/** Hands an address to the system: browser, dialer, mail, player. Rejects when nothing takes it. */
export async function openAddress(url: string): Promise<void> {
  await Linking.openURL(url);
}

/** Opens the app's own page in the system settings. */
export function openAppSettings(): Promise<void> {
  return Linking.openSettings();
}
