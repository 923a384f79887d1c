import { act } from '../../ui/act';
import { cutText } from '../../util/text';
import {
  type OneClickShareInput,
  shareOneClickPromotionToWeChatSession,
  shareOneClickPromotionToWeChatTimeline,
} from '../share/shareOneClickPromotion';
import type { OneClickState } from './oneClickPromotion';

/** Names the share for `useActing`; which tells where the poster goes. */
export const POSTER_SHARE = 'poster share';

const WAYS = {
  chat: {
    share: shareOneClickPromotionToWeChatSession,
    done: '已打开微信，请选择好友发送',
  },
  moments: {
    share: shareOneClickPromotionToWeChatTimeline,
    done: '已打开微信，请发到朋友圈',
  },
};

export type ShareWay = keyof typeof WAYS;

export function sharePoster(to: ShareWay, state: OneClickState): Promise<boolean> {
  const { share, done } = WAYS[to];
  const send = () => share(shareInput(state));
  return act({ on: POSTER_SHARE, wanted: to, send, done, refused: '分享失败' });
}

/** A poster that is being drawn anew shows what was chosen before, so it is not sent. */
export function shareInput(state: OneClickState): OneClickShareInput {
  const { target, shopName, shopPicture, copyText, posterUrl, isDrawing } = state;
  const name = target?.title || shopName || '——';
  return {
    title: cutText(`一键推广 · ${name}`, 64),
    description: cutText(copyText.trim() || `「${cutText(name, 24)}」欢迎进店看看`, 128),
    thumbImageUrl: isDrawing ? undefined : posterUrl,
    fallbackThumbUrl: target?.image || shopPicture,
  };
}
