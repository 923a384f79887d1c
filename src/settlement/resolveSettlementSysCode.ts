import { accountBusinessCode } from '../api/statistics/orderOcStats';
import { getBusinessCode } from '../session/session';
import { textOf } from '../util/text';

/** Marks a chain, which sees its settlements broken down. */
export const SAAS_CODE = '10005';

/** The code that settlements are asked with: the account's own, else the one given or stored. */
export async function resolveSettlementSysCode(hint?: string): Promise<string | undefined> {
  const code = (await accountBusinessCode()) || textOf(hint).trim();
  return code || textOf(await getBusinessCode().catch(() => '')).trim() || undefined;
}
