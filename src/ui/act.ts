import { askAccountAnew } from '../api/accounts/account';
import { type Outcome, sendOnce, type WasDone } from '../records/sendOnce';
import { beginChange, changeUnderWay, endChange } from '../records/underWay';
import { takeShopTicket } from '../session/appEvents';
import { createLatest } from '../util/latest';
import { showRefusal, showTip } from './dialogs';
import { secondTap } from './layers/tapGuard';

interface Act<Data> {
  /**
   * What is acted on, as "order 123". Until the answer is there, no other press on it is sent. What a form
   * is about to make has no id yet: there each form names its own with `newKey`, so that the next new one
   * can be sent while the first still waits.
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
  /** Looks whether it was done, where no answer tells. */
  wasDone?: WasDone<Data>;
  /**
   * What the merchant reads when nobody knows whether it was done: "可能已打印". What can be sent again
   * without harm needs neither this nor `wasDone`: the merchant is asked to try again.
   */
  unsure?: string;
  /**
   * Names what the answer is about, as "商品「米饭」": it heads the answer when the merchant has pressed
   * something else meanwhile. A function decides for itself when it does: always where a mix-up is dear, or
   * once a page was left.
   */
  about?: string | ((isLastPress: boolean) => string | undefined);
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

const presses = createLatest();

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
  const subjectOf =
    typeof about === 'function' ? about : (isLast: boolean) => (isLast ? undefined : about);
  const change = { button, name: () => nameOf(refused, subjectOf(false)) };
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

  const subject = subjectOf(isLastPress());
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

/** For whoever reads of it elsewhere: "取消：#12 张同学". */
function nameOf(refused: string, subject?: string): string {
  const verb = refused.replace(/失败.*/, '');
  return subject ? `${verb}：${subject}` : verb;
}

/** Names what one form makes, as "coupons 3". */
export function newKey(what: string): string {
  keys += 1;
  return `${what} ${keys}`;
}

let keys = 0;
