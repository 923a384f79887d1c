import { getUniqueIdSync, getVersion } from 'react-native-device-info';

/** Both identify the phone: ask only after the user agreed to the privacy policy. */
export function readVersionName(): string {
  return getVersion();
}

export function readUniqueId(): string {
  return getUniqueIdSync();
}
