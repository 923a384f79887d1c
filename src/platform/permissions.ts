import { PermissionsAndroid, Platform, type Rationale } from 'react-native';

const SYSTEM_NAMES = {
  camera: PermissionsAndroid.PERMISSIONS.CAMERA,
  writeStorage: PermissionsAndroid.PERMISSIONS.WRITE_EXTERNAL_STORAGE,
  notifications: PermissionsAndroid.PERMISSIONS.POST_NOTIFICATIONS,
};

export type PermissionName = keyof typeof SYSTEM_NAMES;

type PermissionAnswer = 'granted' | 'denied' | 'never_ask_again';

/** From here on apps share pictures through the system's own store, without a permission. */
export const SCOPED_STORAGE_API_LEVEL = 29;

export function androidApiLevel(): number {
  const { Version } = Platform;
  return typeof Version === 'number' ? Version : Number.parseInt(Version, 10) || 0;
}

/** From here on the system asks before an app may notify. */
export const NOTIFICATION_API_LEVEL = 33;

export function holdsPermission(name: PermissionName): Promise<boolean> {
  return PermissionsAndroid.check(SYSTEM_NAMES[name]);
}

/** Asks the user; the system shows the rationale first when it finds that one is due. */
export function askPermission(
  name: PermissionName,
  rationale?: Rationale,
): Promise<PermissionAnswer> {
  return PermissionsAndroid.request(SYSTEM_NAMES[name], rationale);
}

/**
 * Whether the app may know where the phone is, at least roughly; asks when it may not yet. The system
 * answers nothing to who asks for the exact place alone.
 */
export async function ensureWhenInUseLocationPermission(): Promise<boolean> {
  const { ACCESS_FINE_LOCATION, ACCESS_COARSE_LOCATION } = PermissionsAndroid.PERMISSIONS;
  const places = [ACCESS_FINE_LOCATION, ACCESS_COARSE_LOCATION];
  try {
    for (const place of places) if (await PermissionsAndroid.check(place)) return true;
    const answers = await PermissionsAndroid.requestMultiple(places);
    return places.some((place) => answers[place] === 'granted');
  } catch {
    return false;
  }
}
