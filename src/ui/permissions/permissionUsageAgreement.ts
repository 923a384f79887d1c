import { getItem, setItem } from '../../platform/keyValueStore';
import { createSerialQueue } from '../../util/serialQueue';

/** Pictures and videos share "gallery". */
export type PermissionKind = 'camera' | 'gallery';

const AGREED_KEY = '@qiv_permission_usage_agreed_v1';
const inTurn = createSerialQueue();

/** Whether the user once agreed to the explanation of this kind of permission. */
export async function getPermissionUsageAgreed(kind: PermissionKind): Promise<boolean> {
  return (await readAgreements())[kind] === true;
}

export function setPermissionUsageAgreed(kind: PermissionKind): Promise<void> {
  return inTurn(async () => {
    const agreements = await readAgreements();
    if (agreements[kind] === true) return;
    await setItem(AGREED_KEY, JSON.stringify({ ...agreements, [kind]: true }));
  });
}

/** What cannot be read counts as nothing agreed. */
async function readAgreements(): Promise<Record<string, unknown>> {
  try {
    const stored: unknown = JSON.parse((await getItem(AGREED_KEY)) ?? '{}');
    return typeof stored === 'object' && stored !== null && !Array.isArray(stored)
      ? { ...stored }
      : {};
  } catch {
    return {};
  }
}
