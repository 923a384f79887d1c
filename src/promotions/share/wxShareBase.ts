import type { ShopSharePayload } from '../../api/promotions/shopShare';
import { type ApiResult, failure } from '../../net/answer';
import { takeShopTicket } from '../../session/appEvents';
import { ensureWeChatRegistered } from '../../session/startUp';
import { wording } from '../../util/wording';
import { isWeChatAppInstalled } from './weChatShare';

/** The shop's card, with the two things without which WeChat takes no card. */
type WxShareBase = ShopSharePayload & { webpageUrl: string; userName: string };

/** The way to every card: WeChat must be there, and the shop must have a card that can be sent. */
export async function loadWxShareBase(
  load: () => Promise<ApiResult<ShopSharePayload>>,
): Promise<ApiResult<WxShareBase>> {
  const isSameShop = takeShopTicket();
  if (!(await ensureWeChatRegistered()))
    return failure(wording('微信 SDK 初始化失败', '暂时无法分享到微信'));
  if (!(await isWeChatAppInstalled())) return failure('请先安装微信');
  const answer = await load();
  // Whoever pressed has gone on to another shop, whose card this is not.
  if (!isSameShop()) return failure('店铺已切换');
  if (!answer.success) return answer;
  const { webpageUrl, userName } = answer.data;
  if (!webpageUrl || !userName)
    return failure(wording('暂无有效的小程序分享参数', '该店铺暂无可分享的小程序'));
  return { success: true, data: { ...answer.data, webpageUrl, userName } };
}
