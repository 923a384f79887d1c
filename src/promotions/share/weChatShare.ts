import type { ActionResult } from '../../api/outcome';
import { failure } from '../../net/answer';
import { isWeChatInstalled, shareMiniProgram, shareWebpage } from '../../platform/shareCard';
import type { MiniProgramCard, WebpageCard } from '../../platform/weChatCards';
import { wording } from '../../util/wording';

export function sendWeChatMiniProgramCard(card: MiniProgramCard): Promise<ActionResult> {
  return send(() => shareMiniProgram(card));
}

export function sendWeChatWebpageCard(card: WebpageCard): Promise<ActionResult> {
  return send(() => shareWebpage(card));
}

/** False also when nobody can tell. */
export function isWeChatAppInstalled(): Promise<boolean> {
  return withTimeout(isWeChatInstalled()).catch(() => false);
}

async function send(share: () => Promise<boolean>): Promise<ActionResult> {
  try {
    return (await withTimeout(share())) ? { success: true } : failure(NOT_OPENED);
  } catch (error) {
    return failure(formatWeChatShareError(error));
  }
}

const NOT_OPENED = '拉起微信失败，请重试';

/** What the kit says, and what the merchant reads instead. */
const KIT_TEXTS = [
  ['registerApp required', wording('微信 SDK 未初始化，请重启应用后重试', '请重启应用后重试')],
  ['请先安装微信', '请先安装微信'],
  ['WeChat API invoke returns false.', NOT_OPENED],
] as const;

export function formatWeChatShareError(error: unknown): string {
  const message = error instanceof Error ? error.message : '';
  const known = KIT_TEXTS.find(([said]) => message.includes(said));
  return known?.[1] ?? (message || '分享失败');
}

const LIMIT_MS = 12_000;

/** WeChat may never answer. */
async function withTimeout<T>(answer: Promise<T>): Promise<T> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const limit = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new Error('分享请求超时，请重试')), LIMIT_MS);
  });
  return Promise.race([answer, limit]).finally(() => clearTimeout(timer));
}
