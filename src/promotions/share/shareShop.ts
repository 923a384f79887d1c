import type { ActionResult } from '../../api/outcome';
import { act } from '../../ui/act';
import { loadShopSharePayloadForWeChat } from './shopSharePayload';
import { sendWeChatMiniProgramCard } from './weChatShare';
import { loadWxShareBase } from './wxShareBase';

/** Names the share for `useActing`: its button is busy until WeChat has opened. */
export const SHOP_CARD = 'shop card';

/** Sends the shop's card to a chat, and tells the merchant when that fails. */
export function performShopShareSystemFallback(): Promise<boolean> {
  return act({ on: SHOP_CARD, send: sendShopCard, refused: '分享失败，请重试' });
}

async function sendShopCard(): Promise<ActionResult> {
  const base = await loadWxShareBase(loadInTwoAttempts);
  if (!base.success) return base;
  const { title, description = '', webpageUrl, userName, path = '', thumbData } = base.data;
  return sendWeChatMiniProgramCard({
    title: title || '分享店铺',
    description,
    webpageUrl,
    userName,
    path,
    miniProgramType: 0,
    scene: 0,
    ...(thumbData && { thumbImageUrl: thumbData }),
  });
}

async function loadInTwoAttempts() {
  const answer = await loadShopSharePayloadForWeChat();
  return answer.success ? answer : loadShopSharePayloadForWeChat();
}
