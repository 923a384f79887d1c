import { getItem, setItem } from '../../platform/keyValueStore';

const AGREED_KEY = '@qiv_permission_usage_agreed_v1';
const AGREED = JSON.stringify({ camera: true });

/** Whether the user once agreed to the explanation. What cannot be read counts as not agreed. */
export async function getPermissionUsageAgreed(): Promise<boolean> {
  return (await getItem(AGREED_KEY).catch(() => null)) === AGREED;
}

export function setPermissionUsageAgreed(): Promise<void> {
  return setItem(AGREED_KEY, AGREED);
}
