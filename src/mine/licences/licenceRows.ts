import { type DocumentFields, NO_FIELDS } from '../../api/documents/documentFields';
import { LONG_TERM, normalizeYmdForForm } from '../../api/documents/documentValidity';
import {
  type AptitudeLicenseRow,
  aptitudeLicenseRowFromApi,
  type ShopAptitude,
} from '../../api/shop/aptitude';
import { typedCode, unlessSame } from '../../util/typed';

/** A business licence, or one that allows to sell food. */
export type LicenceKind = 'business' | 'food';

/** The fields of a licence, by kind: the service names those of a food licence otherwise. */
export const LICENCE_FIELDS = {
  business: {
    photo: 'license',
    long: 'is_long',
    expire: 'license_expire',
    status: 'license_status',
    expireStatus: 'license_expire_status',
  },
  food: {
    photo: 'food_license',
    long: 'is_food_long',
    expire: 'food_license_expire',
    status: 'food_license_status',
    expireStatus: 'food_license_expire_status',
  },
} as const;

/** The licences of one kind: at least an empty one, to be filled in. */
export function licenceRowsOf(shop: ShopAptitude, kind: LicenceKind): AptitudeLicenseRow[] {
  const { photo, long, expire } = LICENCE_FIELDS[kind];
  const rows = kind === 'business' ? shop.license_list : shop.food_license_list;
  if (rows?.length) return rows.map(aptitudeLicenseRowFromApi);
  // A single one of long ago stands in the record itself.
  const isLong = shop[long] === '1' ? 1 : shop[expire] ? 0 : -1;
  const single = { [photo]: shop[photo], [long]: isLong, [expire]: shop[expire] };
  return [aptitudeLicenseRowFromApi(shop[photo] ? single : {})];
}

export function fieldsOfRow(row: AptitudeLicenseRow, kind: LicenceKind): DocumentFields {
  const { long, expire } = LICENCE_FIELDS[kind];
  return {
    ...NO_FIELDS,
    holder: row.org_name,
    number: row.credit_code,
    end: row[long] === 1 ? LONG_TERM : normalizeYmdForForm(row[expire]),
  };
}

/** The row with what the merchant made of it. */
export function rowWithFields(
  row: AptitudeLicenseRow,
  kind: LicenceKind,
  { holder, number, end }: DocumentFields,
  photo: string,
): AptitudeLicenseRow {
  const names = LICENCE_FIELDS[kind];
  const isLong = end === LONG_TERM;
  return {
    ...row,
    org_name: holder.trim(),
    credit_code: unlessSame(number, row.credit_code, typedCode),
    [names.photo]: photo,
    [names.long]: isLong ? 1 : end ? 0 : row[names.long],
    [names.expire]: isLong ? '' : end,
    [names.status]: photo ? '1' : '0',
    [names.expireStatus]: end ? '1' : '0',
  };
}
