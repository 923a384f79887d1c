import { fetchMerchantNoticeUnreadCount } from '../../api/push/notices';
import { createShopLoad } from '../../records/load';

/** How many notices the open shop has not read, for every badge that tells it. */
export const unreadNotices = createShopLoad(fetchMerchantNoticeUnreadCount);
