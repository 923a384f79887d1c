import type { OpenCall } from '../core/call';
import { md5 } from '../core/cipher';
import { readPlain } from '../core/envelope';
import { perWorld } from '../core/perShop';
import { Refusal } from '../core/refusal';
import { service } from '../core/service';
import type { World } from '../core/world';
import { yuan } from '../core/yuan';
import { type Purchase, payable } from './purchases';

export const PAYWAYS = [
  {
    payway_id: '3',
    name: '微信支付',
    picture: 'message-circle-2b8a3e',
    selected: true,
    recommendInfoList: [{ recommendInfo: '推荐' }],
  },
  { payway_id: '5', name: '支付宝', picture: 'wallet-1971c2', selected: false },
  {
    payway_id: '30',
    name: '云闪付',
    picture: 'credit-card-e8590c',
    selected: false,
    recommendInfoList: [{ recommendInfo: '首单立减 5 元' }, { recommendInfo: '62 开头银联卡' }],
  },
];

/** What the pay apps know of the payments that were begun, by their numbers. */
const begunOf = perWorld(() => new Map<string, { purchase: Purchase; sign: string }>());

/** Prepares a payment. It is paid in the pay app. */
export function beginPayment(
  purchase: Purchase,
  payType: string,
  call: Pick<OpenCall, 'world' | 'now'>,
) {
  if (!PAYWAYS.some(({ payway_id }) => payway_id === payType)) throw new Refusal('支付方式有误');
  const begun = begunOf(call);
  const prepayId = `wx${purchase.id}${begun.size}`;
  const sign = md5(prepayId);
  begun.set(prepayId, { purchase, sign });
  return {
    sign,
    partnerId: '1900000109',
    xpackage: 'Sign=WXPay',
    prepayId,
    rndStr: md5(sign).slice(0, 16),
    timeStamp: String(Math.floor(call.now.getTime() / 1000)),
    ...(payType === '30' && { tn: `6222${purchase.id}` }),
  };
}

const weChat = service('wechat', { access: 'open', read: readPlain });

/** WeChat, for a browser that has none. It pays at once, unless its next answer is another one. */
export const weChatOperations = [
  weChat.get('/installed', () => Response.json(true)),

  weChat.post('/pay', (call) => {
    const begun = begunOf(call).get(call.field('prepayId'));
    if (!begun || begun.sign !== call.field('sign')) {
      return Response.json({ errCode: -1, errStr: '支付验证签名失败' });
    }
    try {
      payable(String(begun.purchase.id), call.world).status = '1';
      return Response.json({ errCode: 0, errStr: '' });
    } catch (refusal) {
      return Response.json({ errCode: -1, errStr: (refusal as Refusal).message });
    }
  }),
];

/** The web cashier: a page with a button, which pays. */
export function cashierPage(call: OpenCall): Response {
  const id = call.field('order_id');
  const isPaying = call.field('pay') === '1';
  return new Response(pageOf(contentOf(id, isPaying, call.world)), {
    headers: { 'Content-Type': 'text/html; charset=utf-8' },
  });
}

function contentOf(id: string, isPaying: boolean, world: World): string {
  try {
    const purchase = payable(id, world);
    if (isPaying) {
      purchase.status = '1';
      return '<h1>支付成功</h1><p>请返回商家端查看订单</p>';
    }
    return `<p>${purchase.offer.title}</p><h1>￥${yuan(purchase.price * 100)}</h1>
      <form method="post"><input type="hidden" name="order_id" value="${purchase.id}">
      <button name="pay" value="1">确认付款</button></form>`;
  } catch (refusal) {
    return `<h1>${(refusal as Refusal).message}</h1>`;
  }
}

const pageOf = (content: string) => `<!doctype html>
<html lang="zh-CN">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>收银台</title>
<style>
  body { padding: 48px 24px; text-align: center; color: #1f2329;
    font: 15px/1.75 system-ui, "PingFang SC", "Noto Sans CJK SC", sans-serif; }
  button { width: 100%; height: 48px; border: 0; border-radius: 24px; color: #fff;
    background: #1677ff; font-size: 17px; }
</style>
</head>
<body>${content}</body>
</html>`;
