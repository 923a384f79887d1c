import { PermissionsAndroid, Platform, type Rationale } from 'react-native';

const SYSTEM_NAMES = {
  camera: PermissionsAndroid.PERMISSIONS.CAMERA,
  pictures: PermissionsAndroid.PERMISSIONS.READ_MEDIA_IMAGES,
  videos: PermissionsAndroid.PERMISSIONS.READ_MEDIA_VIDEO,
  readStorage: PermissionsAndroid.PERMISSIONS.READ_EXTERNAL_STORAGE,
  writeStorage: PermissionsAndroid.PERMISSIONS.WRITE_EXTERNAL_STORAGE,
  notifications: PermissionsAndroid.PERMISSIONS.POST_NOTIFICATIONS,
};

/** Pictures and videos have permissions of their own from API level 33, storage had one before. */
export type PermissionName = keyof typeof SYSTEM_NAMES;

export type PermissionAnswer = 'granted' | 'denied' | 'never_ask_again';

/** From here on apps share pictures through the system's own store, without a permission. */
export const SCOPED_STORAGE_API_LEVEL = 29;

export function androidApiLevel(): number {
  const { Version } = Platform;
  return typeof Version === 'number' ? Version : Number.parseInt(Version, 10) || 0;
}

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
