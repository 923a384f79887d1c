import { settings } from '../../settings';
import { showTip } from '../../ui/dialogs';
import { openUrlSafeWithTitle } from '../../ui/webPages/webPages';

const SELF_MARKETING_PROTOCOL_URL = `${settings.pageHost}/theme/v1/h5/protocol/selfMarketing.html`;

export const SELF_MARKETING_PROTOCOL = '《商家自营销协议》';

/** The page with the rules for a shop's own promotions, which the merchant agrees to. */
export function openSelfMarketingProtocol(): void {
  openUrlSafeWithTitle(SELF_MARKETING_PROTOCOL_URL, SELF_MARKETING_PROTOCOL, () =>
    showTip('提示', '无法打开协议页面'),
  );
}

/** The same page, for who wants to know how promotions go together. */
export function openPromotionRules(): void {
  openUrlSafeWithTitle(SELF_MARKETING_PROTOCOL_URL, '具体规则', () =>
    showTip('提示', '无法打开页面'),
  );
}
