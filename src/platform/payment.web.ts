import type { WeChatPayAnswer, WeChatPayment } from './weChatPayment';

/** A browser has no WeChat. One that is played beside the page pays at once, unless told otherwise. */
const PLAYED_WECHAT = '/services/wechat';

export async function isWeChatInstalled(): Promise<boolean> {
  const answer = await fetch(`${PLAYED_WECHAT}/installed`);
  return (await answer.json()) === true;
}

export async function payWithWeChat(payment: WeChatPayment): Promise<WeChatPayAnswer> {
  const answer = await fetch(`${PLAYED_WECHAT}/pay`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(payment),
  });
  return answer.json();
}
