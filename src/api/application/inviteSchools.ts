import type { ApiResult } from '../../net/answer';
import { PATHS } from '../../net/paths';
import { apiPostNoAuth } from '../../net/sender';
import { filledText, firstOf } from '../read';
import { apiCoalesce, asApiRecord, entriesOf, isApiRecord, numFromApi } from '../values';

/** A school that an invite code is good for. */
export interface SettleInviteSchool {
  school_id: number;
  school_name: string;
  city_name?: string;
}

/** Asks what an invite code of a service provider or a merchant is good for. */
export function postMerchantSettleInviteResolve(code: string): Promise<ApiResult> {
  return apiPostNoAuth('user_merchant', PATHS.settleInviteResolve, { invite_code: code.trim() });
}

const idOf = firstOf((value) => numFromApi(value) ?? 0, 'school_id', 'id');
const nameOf = filledText('school_name', 'name');
const cityOf = filledText('city_name', 'city');

export function parseSettleInviteSchools(payload: unknown): SettleInviteSchool[] {
  const { schools, data } = asApiRecord(payload);
  return entriesOf(apiCoalesce(schools, asApiRecord(data).schools))
    .filter(isApiRecord)
    .flatMap((row) => {
      const school_id = idOf(row) ?? 0;
      if (school_id <= 0) return [];
      const city_name = cityOf(row);
      const school_name = nameOf(row) ?? `学校 ${school_id}`;
      return { school_id, school_name, ...(city_name && { city_name }) };
    });
}
