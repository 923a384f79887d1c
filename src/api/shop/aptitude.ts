import type { ApiResult } from '../../net/answer';
import { forShop } from '../../net/currentShop';
import { PATHS } from '../../net/paths';
import { apiPost, apiPostFormSignedPhp } from '../../net/requests';
import { type ActionResult, actionResult, readAnswer } from '../outcome';
import { filledText, int, listOf, recordReader, textOrEmpty, trimmedText } from '../read';
import { type ApiRecord, asApiRecord, isApiRecord, parseJsonIfString } from '../values';

/** The licences of a shop, and how far their review is. */
export type ShopAptitude = ReturnType<typeof normalizeShopAptitudeFromApi>;

const unchanged = (row: unknown) => row;

const fields = {
  coop_type: trimmedText('coop_type'),
  coop: trimmedText('coop'),
  /** 0 under review, 1 passed, 2 refused, 3 expired, 4 nothing handed in. */
  audit_status: filledText('audit_status'),
  /** Why it was refused. */
  objection: trimmedText('objection'),
  approver: trimmedText('approver'),
  // Shops that handed in one licence of each kind long ago have it here, not in the lists.
  license: trimmedText('license'),
  license_expire: trimmedText('license_expire'),
  is_long: trimmedText('is_long'),
  food_license: trimmedText('food_license'),
  food_license_expire: trimmedText('food_license_expire'),
  is_food_long: trimmedText('is_food_long'),
  license_list: listOf(unchanged, 'license_list'),
  food_license_list: listOf(unchanged, 'food_license_list'),
};

const readPendingChange = recordReader(fields);

const readAptitude = recordReader({
  ...fields,
  /** A change that waits for its review, or was refused: until it passes, the licences above hold. */
  license_pending_list: (row: ApiRecord) => {
    const pending = row.license_pending_list ?? row.licensePendingList;
    return isApiRecord(pending) ? readPendingChange(pending) : undefined;
  },
});

export async function shopAptitude(): Promise<ApiResult<ShopAptitude>> {
  const answer = await forShop((shop_id) =>
    apiPost('user_merchant', PATHS.shopAptitude, { shop_id }),
  );
  return readAnswer(answer, normalizeShopAptitudeFromApi);
}

/** Hands in all licences of the shop, in place of those that the platform has. */
export async function addShopAptitude(licences: {
  license_list: readonly AptitudeLicenseRow[];
  food_license_list: readonly AptitudeLicenseRow[];
}): Promise<ActionResult> {
  return actionResult(
    await forShop((shop_id) =>
      apiPostFormSignedPhp('user_merchant', PATHS.addShopAptitude, {
        shop_id,
        waterMark: JSON.stringify({ userDefaultMark: 1 }),
        ...licences,
        coop_type: '1',
      }),
    ),
  );
}

/** A licence among those of a shop. One for food has its photo and validity in fields of their own. */
export type AptitudeLicenseRow = ReturnType<typeof aptitudeLicenseRowFromApi>;

const flag = (name: string) => (row: ApiRecord) => int(name)(row) ?? -1;
const mark = (name: string) => (row: ApiRecord) => filledText(name)(row) ?? '0';

export const aptitudeLicenseRowFromApi = recordReader({
  license: textOrEmpty('license'),
  /** 1 valid without end, 0 until a date, -1 not chosen. */
  is_long: flag('is_long'),
  license_expire: textOrEmpty('license_expire'),
  license_status: mark('license_status'),
  license_expire_status: mark('license_expire_status'),
  food_license: textOrEmpty('food_license'),
  is_food_long: flag('is_food_long'),
  food_license_expire: textOrEmpty('food_license_expire'),
  food_license_status: mark('food_license_status'),
  food_license_expire_status: mark('food_license_expire_status'),
  org_name: textOrEmpty('org_name'),
  credit_code: textOrEmpty('credit_code'),
});

export function normalizeShopAptitudeFromApi(payload: unknown) {
  return readAptitude(unwrapped(payload));
}

const MOST_WRAPPINGS = 12;

/** The record may lie several layers deep, each of them possibly a text of JSON. */
function unwrapped(payload: unknown): ApiRecord {
  let record = asApiRecord(payload);
  for (let layer = 0; layer < MOST_WRAPPINGS && !saysAnything(record); layer += 1) {
    const inner = parseJsonIfString(record.data ?? record.value ?? record.result ?? record.info);
    if (!isApiRecord(inner)) break;
    record = inner;
  }
  return record;
}

function saysAnything(record: ApiRecord): boolean {
  const { license_list, food_license_list, license, audit_status, objection } =
    readAptitude(record);
  const known = [license_list, food_license_list, license, audit_status, objection];
  return (
    known.some((value) => value !== undefined) ||
    'license_pending_list' in record ||
    'licensePendingList' in record
  );
}

const AUDIT_LABELS = ['待认证', '已认证', '认证失败', '认证过期', '待上传'];

/** How far the review of the licences is, in words. */
export function aptitudeAuditStatusStr(status?: string): string {
  return AUDIT_LABELS[Number.parseInt(status ?? '', 10)] ?? '待上传';
}
