import { type PackageResource, readPackageResource } from '../../api/packages/benefits';
import { asApiRecord, strFromApi } from '../../api/values';

/** What a package gives and costs on the chosen days. */
export interface GearByTypeInfo {
  source_list?: PackageResource[];
  /** Why it costs less, if it does. */
  activity_desc: string;
  /** What is to be paid, and what it would cost otherwise; both as they are shown. */
  discount_desc: string;
  original_desc: string;
}

export function parseGearByTypePayload(payload: unknown): GearByTypeInfo | undefined {
  if (typeof payload !== 'object' || payload === null) return undefined;
  const { source_list, activity_desc, discount_desc, original_desc } = asApiRecord(payload);
  return {
    source_list: Array.isArray(source_list) ? source_list.map(readPackageResource) : undefined,
    activity_desc: strFromApi(activity_desc) ?? '',
    discount_desc: strFromApi(discount_desc) ?? '',
    original_desc: strFromApi(original_desc) ?? '',
  };
}
