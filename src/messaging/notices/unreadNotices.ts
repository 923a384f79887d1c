import { fetchMerchantNoticeUnreadCount } from '../../api/push/notices';
import {
  addSafeDeviceListener,
  EVT_ACCOUNT_OR_SHOP_CHANGED,
  EVT_LOGGED_OUT,
} from '../../session/appEvents';
import { createLoad } from '../../ui/load';

/** How many notices the open shop has not read, for every badge that tells it. */
export const unreadNotices = createLoad(fetchMerchantNoticeUnreadCount);

for (const change of [EVT_LOGGED_OUT, EVT_ACCOUNT_OR_SHOP_CHANGED]) {
  addSafeDeviceListener(change, unreadNotices.clear);
}
