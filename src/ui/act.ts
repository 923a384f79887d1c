import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import type { ApiFailure } from '../net/answer';
import {
  addSafeDeviceListener,
  EVT_ACCOUNT_OR_SHOP_CHANGED,
  EVT_LOGGED_OUT,
  takeShopTicket,
} from '../session/appEvents';
import { showRefusal, showTip } from './dialogs';
import { secondTap } from './layers/tapGuard';

type Outcome<Data> = { success: true; data?: Data } | ApiFailure;

interface Act<Data> {
  /** What is acted on, as "order 123". One act at a time: meanwhile a press on it does nothing. */
  on: string;
  /** Which of its buttons was pressed, where it has several. */
  button?: string;
  /** The button turns into its opposite, as "下架" into "上架": a second tap must not undo the first. */
  turnsButton?: boolean;
  send: () => Promise<Outcome<Data>>;
  /** What the merchant reads when it is done, if anything. */
  done?: string;
  /** Says what failed when the service gives no reason: "取消失败". */
  refused: string;
  /** Names what the answer is about, for a merchant who has gone on to something else meanwhile. */
  about?: () => string | undefined;
  onDone?: (data: Data | undefined) => void;
  onRefused?: () => void;
  /**
   * Brings up to date whatever shows it, also after a refusal: it may have been done by somebody else,
   * or by an earlier press whose answer was lost.
   */
  reload?: () => unknown;
  /** The merchant has read why it was refused. */
  onRefusalRead?: () => void;
}

/** What is being acted on now, and by which button. */
const running = createStore<ReadonlyMap<string, string>>(() => new Map());
// For somebody else, or in another shop, nothing is under way yet.
for (const change of [EVT_LOGGED_OUT, EVT_ACCOUNT_OR_SHOP_CHANGED]) {
  addSafeDeviceListener(change, () => running.setState(new Map(), true));
}

/**
 * Changes something at the service, because the merchant asked for it: sends, marks what was pressed
 * as busy until the answer is told, and then tells it, a refusal always. The answer counts while
 * account and shop are the same, whatever else happened meanwhile. Returns whether it was done.
 */
export async function act<Data>({
  on,
  button = '',
  turnsButton = false,
  send,
  done,
  refused,
  about,
  onDone,
  onRefused,
  reload,
  onRefusalRead,
}: Act<Data>): Promise<boolean> {
  if (running.getState().has(on)) return false;
  const isSameShop = takeShopTicket();
  const noSecondTap = secondTap();
  running.setState(new Map(running.getState()).set(on, button), true);
  const answer = await send();
  if (!isSameShop()) return false;
  if (turnsButton) void noSecondTap.then(() => isSameShop() && endOf(on));
  else endOf(on);

  const subject = about?.();
  const tell = (text: string) => (subject ? `${subject}\n${text}` : text);
  if (answer.success) {
    onDone?.(answer.data);
    if (done) showTip('提示', tell(done));
  } else {
    onRefused?.();
    showRefusal(refused, tell(answer.message.trim() || refused), onRefusalRead);
  }
  reload?.();
  return answer.success;
}

function endOf(on: string): void {
  const others = new Map(running.getState());
  others.delete(on);
  running.setState(others, true);
}

/** The button whose act is under way on something: the empty text where it has but one. */
export function useActing(on: string): string | undefined {
  return useStore(running, (acts) => acts.get(on));
}
