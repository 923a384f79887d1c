import type { ApiResult } from '../../net/answer';
import { forShop } from '../../net/currentShop';
import { PATHS } from '../../net/paths';
import { apiPost } from '../../net/requests';
import { readAnswer } from '../outcome';
import { filledText, listOf, recordReader, trimmedText } from '../read';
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
