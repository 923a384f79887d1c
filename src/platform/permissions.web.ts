import type { Rationale } from 'react-native';

export type PermissionName = string;

type PermissionAnswer = 'granted' | 'denied' | 'never_ask_again';

/**
 * A browser asks by itself when a page opens the camera or a file, so every question is answered
 * with yes. It still has to be asked once, which lets a page explain itself as on a new phone.
 */
const granted = new Set<PermissionName>();

export const SCOPED_STORAGE_API_LEVEL = 29;

export const NOTIFICATION_API_LEVEL = 33;

export function androidApiLevel(): number {
  return 36;
}

export async function holdsPermission(name: PermissionName): Promise<boolean> {
  return granted.has(name);
}

export async function askPermission(
  name: PermissionName,
  _rationale?: Rationale,
): Promise<PermissionAnswer> {
  granted.add(name);
  return 'granted';
}

/** The browser asks by itself, when the page wants to know. */
export async function ensureWhenInUseLocationPermission(): Promise<boolean> {
  return true;
}
