import { askPlayedWeChat } from './playedWeChat';
import type { MiniProgramCard, WebpageCard } from './weChatCards';

export { isWeChatInstalled } from './playedWeChat';

export function shareMiniProgram(card: MiniProgramCard): Promise<boolean> {
  return share('shareMiniProgram', card);
}

export function shareWebpage(card: WebpageCard): Promise<boolean> {
  return share('shareWebpage', card);
}

/** A text in place of yes or no is the reason of a refusal. */
async function share(operation: string, card: object): Promise<boolean> {
  const answer = await askPlayedWeChat(operation, card);
  if (typeof answer === 'string') throw new Error(answer);
  return answer !== false;
}
