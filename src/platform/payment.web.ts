import { askPlayedWeChat } from './playedWeChat';
import type { WeChatPayAnswer, WeChatPayment } from './weChatPayment';

export { isWeChatInstalled } from './playedWeChat';

export async function payWithWeChat(payment: WeChatPayment): Promise<WeChatPayAnswer> {
  return (await askPlayedWeChat('pay', payment)) as WeChatPayAnswer;
}
