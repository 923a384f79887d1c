import { getToken } from '../../session/session';
import { showTip } from '../../ui/dialogs';
import {
  openUrlSafe,
  presentInAppWebView,
  USER_SERVICE_AGREEMENT_URL,
} from '../../ui/webPages/webPages';
import { percentEncode } from '../../util/percentEncode';

/** The page knows the merchant by their login, which only the app may show it: no browser gets that. */
export async function openBusinessTerms(): Promise<void> {
  const token = await getToken();
  const forMerchant = token && `${USER_SERVICE_AGREEMENT_URL}?token=${percentEncode(token)}`;
  if (forMerchant && presentInAppWebView(forMerchant)) return;
  openUrlSafe(USER_SERVICE_AGREEMENT_URL, () => showTip('提示', '无法打开链接'));
}
