import type { ActionResult } from '../../api/outcome';
import type { ShopSharePayload } from '../../api/promotions/shopShare';
import { failure } from '../../net/answer';
import { cutText } from '../../util/text';
import { loadShopSharePayloadForWeChat } from './shopSharePayload';
import { sendWeChatMiniProgramCard, sendWeChatWebpageCard } from './weChatShare';
import { loadWxShareBase } from './wxShareBase';

export interface OneClickShareInput {
  title: string;
  description: string;
  /** The address of the poster. */
  thumbImageUrl?: string;
  /** The address of a picture for where the poster can't be had. */
  fallbackThumbUrl?: string;
}

/** To a chat. The card opens the shop in the mini-program, whatever is promoted. */
export async function shareOneClickPromotionToWeChatSession(
  input: OneClickShareInput,
): Promise<ActionResult> {
  const base = await loadWxShareBase(loadShopSharePayloadForWeChat);
  if (!base.success) return base;
  const path = normalizeWeChatMiniProgramPath(base.data.path);
  if (!path) return failure('小程序路径未生成，请稍后重试');
  return sendWeChatMiniProgramCard({
    title: titleOf(input),
    description: cutText(input.description, 128),
    webpageUrl: base.data.webpageUrl,
    userName: base.data.userName,
    path,
    miniProgramType: 0,
    scene: 0,
    ...pickThumb(input, base.data),
  });
}

/** To Moments, which take web pages only. */
export async function shareOneClickPromotionToWeChatTimeline(
  input: OneClickShareInput,
): Promise<ActionResult> {
  const base = await loadWxShareBase(loadShopSharePayloadForWeChat);
  if (!base.success) return base;
  return sendWeChatWebpageCard({
    title: titleOf(input),
    description: cutText(input.description, 256),
    webpageUrl: base.data.webpageUrl,
    scene: 1,
    ...pickThumb(input, base.data),
  });
}

function titleOf({ title }: OneClickShareInput): string {
  return cutText(title, 64) || '店铺推广';
}

function pickThumb(
  { thumbImageUrl, fallbackThumbUrl }: OneClickShareInput,
  { thumbData }: ShopSharePayload,
): { thumbImageUrl?: string } {
  const picture = thumbImageUrl?.trim() || fallbackThumbUrl?.trim() || thumbData;
  return picture ? { thumbImageUrl: picture } : {};
}

/** The page of the mini-program, which may come as a whole web address. */
export function normalizeWeChatMiniProgramPath(value = ''): string {
  const text = value.trim();
  const [, inAddress = ''] = /^https?:\/\/[^/?#\s]+\/*([^#]*)/i.exec(text) ?? [];
  const page = inAddress.slice(Math.max(inAddress.indexOf('pages/'), 0));
  return (page || text).replace(/^\/+/, '').trim();
}
