import { NativeModules } from 'react-native';
import type { WeChatPayAnswer, WeChatPayment } from './weChatPayment';

interface PayModule {
  isInstalled(): Promise<boolean>;
  pay(payment: WeChatPayment): Promise<WeChatPayAnswer>;
}

/** Rejects when nobody can tell. Undefined in an app that was built without the module. */
export async function isWeChatInstalled(): Promise<boolean | undefined> {
  return payModule()?.isInstalled();
}

/** Leaves for WeChat, and answers when the user comes back from there. */
export async function payWithWeChat(payment: WeChatPayment): Promise<WeChatPayAnswer> {
  const answer = await payModule()?.pay(payment);
  if (!answer) throw new Error('当前版本不支持微信支付');
  return answer;
}

function payModule(): PayModule | undefined {
  return NativeModules.QivWxPay;
}
