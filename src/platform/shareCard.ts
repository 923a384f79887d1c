import { NativeModules } from 'react-native';
import type { MiniProgramCard, WebpageCard } from './weChatCards';

/** Rejects when nobody can tell, as in an app that was built without the module. */
export async function isWeChatInstalled(): Promise<boolean> {
  return Boolean(await call('isWeChatInstalled'));
}

/** Returns whether WeChat opened; rejects with its reason when there is one. */
export async function shareMiniProgram(card: MiniProgramCard): Promise<boolean> {
  return (await call('shareMiniProgram', card)) !== false;
}

export async function shareWebpage(card: WebpageCard): Promise<boolean> {
  return (await call('shareWebpage', card)) !== false;
}

/** The module answers through a callback, with an error or a result. */
function call(operation: string, ...input: object[]): Promise<unknown> {
  return new Promise((resolve, reject) => {
    const ask = NativeModules.QivWxShare?.[operation];
    if (!ask) throw new Error('微信模块不可用');
    ask(...input, (error: unknown, result: unknown) => {
      if (error) reject(new Error(typeof error === 'string' ? error : '分享失败'));
      else resolve(result);
    });
  });
}
