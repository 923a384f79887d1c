import { askAccountAnew } from '../api/accounts/account';
import { type ApiFailure, noAnswer } from '../net/answer';
import { faultOf } from '../records/load';
import { beginChange, changeUnderWay, endChange } from '../records/underWay';
import { listenToNewOwner, takeShopTicket } from '../session/appEvents';
import { createLatest } from '../util/latest';
import { reportFault } from '../util/reportFault';
import { showRefusal, showTip } from './dialogs';
import { secondTap } from './layers/tapGuard';

type Outcome<Data> = { success: true; data?: Data } | ApiFailure;

interface Act<Data> {
  /**
   * What is acted on, as "order 123". Until the answer is there, no other press on it is sent. What has
   * no id yet, because a form is about to make it, is named by `newKey`: with one name for all of them,
   * the next new one could not be sent while the first still waits, or be told as made already.
   */
  on: string;
  /** Which of its buttons was pressed, where it has several. */
  button?: string;
  /** The button turns into its opposite, as "下架" into "上架": a second tap must not undo the first. */
  turnsButton?: boolean;
  /** What keeps it from being sent, as an empty field. The merchant reads it, and nothing else happens. */
  fault?: string;
  send: () => Promise<Outcome<Data>>;
  /** What the merchant reads when it is done, if anything. It may depend on where they are by then. */
  done?: string | (() => string | undefined);
  /** Says what failed when the service gives no reason: "取消失败". Without "失败" it names the act. */
  refused: string;
  /**
   * Looks at the service whether it was done: what was not there before the press is there now. It is
   * asked when no answer came, and before the next press on the same button sends again. What it finds,
   * as the id of a draft, goes to `onDone`. Undefined: the look had no answer either,
   * as `wasSeen` tells.
   *
   * Pressed again, a form may hold other values than were sent. What can be saved over is then kept by
   * its id, and the answer is false: the second sending changes it in place of making another one.
   */
  wasDone?: (isPressedAgain: boolean) => Promise<Found<Data>>;
  /**
   * What the merchant reads when nobody knows whether it was done: "可能已打印". Without this and
   * `wasDone` it may be sent again without harm, and the merchant is asked to.
   */
  unsure?: string;
  /**
   * Names what the answer is about, in its title: always where a mix-up is dear, else for a merchant who
   * has gone on to something else meanwhile. Told whether nothing else was pressed since, as in a list of
   * many alike.
   */
  about?: (isLastPress: boolean) => string | undefined;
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

export type Found<Data> = boolean | undefined | { data: Data };

const presses = createLatest();
/** What was sent without an answer coming back, by its button: how to find out whether it was done. */
const unanswered = new Map<string, NonNullable<Act<unknown>['wasDone']>>();
listenToNewOwner(() => unanswered.clear());

const UNSURE = '网络异常，暂时无法确认是否成功，请先查看，未成功再重试';
const STILL_WAITING = '上次提交还在处理，请稍候';
const PATIENCE_MS = 1000;

/**
 * Changes something at the service, because the merchant asked for it: sends, marks what was pressed
 * as busy until the answer is told, and then tells it, a refusal always. The answer counts while
 * account and shop are the same, whatever else happened meanwhile. Returns whether it was done.
 */
export async function act<Data>({
  on,
  button = '',
  turnsButton = false,
  fault,
  send,
  done,
  refused,
  wasDone,
  unsure = wasDone && UNSURE,
  about,
  onDone,
  onRefused,
  reload,
  onRefusalRead,
}: Act<Data>): Promise<boolean> {
  if (fault) {
    showTip('提示', fault);
    return false;
  }
  const earlier = changeUnderWay(on);
  if (earlier) {
    // No second tap comes so late: a form was left, opened anew and sent again.
    if (Date.now() - earlier.since > PATIENCE_MS) showTip('提示', STILL_WAITING);
    return false;
  }
  const isSameShop = takeShopTicket();
  const isLastPress = presses.take();
  const change = { button, name: () => nameOf(refused, about?.(false)) };
  beginChange(on, change);
  const answer = await sendOnce(`${on}, ${button}`, send, wasDone, isSameShop);
  askAccountAnew();
  if (!isSameShop()) return false;
  if (turnsButton) {
    beginChange(on, change);
    void secondTap().then(() => isSameShop() && endChange(on));
  } else {
    endChange(on);
  }

  const subject = about?.(isLastPress());
  if (answer.success) {
    const word = typeof done === 'function' ? done() : done;
    onDone?.(answer.data);
    if (word) showTip(subject ?? '提示', word);
  } else {
    onRefused?.();
    const reason = (answer.kind === 'noAnswer' && unsure) || answer.message.trim();
    showRefusal(refused, reason, onRefusalRead, subject);
  }
  reload?.();
  return answer.success;
}

/**
 * A lost answer does not tell whether the thing was done, and to send it again may do it twice. So the
 * service is asked: at once, and once more before the next press, since its lists lag behind.
 */
async function sendOnce<Data>(
  key: string,
  send: Act<Data>['send'],
  wasDone: Act<Data>['wasDone'],
  isSameShop: () => boolean,
): Promise<Outcome<Data>> {
  const earlier = unanswered.get(key) as typeof wasDone;
  if (earlier) {
    const found = await earlier(true).catch(unseen);
    if (found === undefined) return noAnswer('');
    unanswered.delete(key);
    if (found) return doneWith(found);
  }
  const answer = await send().catch(faultOf);
  // The first look knows what stood there before the thing was sent at all.
  const look = earlier ?? wasDone;
  if (answer.success || answer.kind !== 'noAnswer' || !look || !isSameShop()) return answer;
  const found = await look(false).catch(unseen);
  if (found) return doneWith(found);
  if (isSameShop()) unanswered.set(key, look);
  return answer;
}

/** For whoever reads of it elsewhere: "取消：订单#12". */
function nameOf(refused: string, subject?: string): string {
  const verb = refused.replace(/失败.*/, '');
  return subject ? `${verb}：${subject}` : verb;
}

function unseen(fault: unknown): undefined {
  reportFault(fault);
}

function doneWith<Data>(found: true | { data: Data }): Outcome<Data> {
  return found === true ? { success: true } : { success: true, data: found.data };
}

/** Names what one form makes, as "coupons 3". */
export function newKey(what: string): string {
  keys += 1;
  return `${what} ${keys}`;
}

let keys = 0;
