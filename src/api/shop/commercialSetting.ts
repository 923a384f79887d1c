import { PATHS } from '../../net/paths';
import { apiPostFormSignedPhp } from '../../net/requests';
import { type ActionResult, actionResult } from '../outcome';

type CommercialSettings = {
  /** Address, category, or the least that is delivered: only the fields that are sent change. */
  shop_base?: Readonly<Record<string, string>>;
  /** Opening hours. The list replaces the stored one as a whole. */
  weeks_no?: readonly object[];
  /** Tiers of delivery. The list replaces the stored one as a whole. */
  delivery_area?: readonly object[];
};

/** Changes settings of the current shop. The next account answer has them. */
export async function commercialSetting(settings: CommercialSettings): Promise<ActionResult> {
  return actionResult(
    await apiPostFormSignedPhp('user_merchant', PATHS.commercialSetting, settings),
  );
}
