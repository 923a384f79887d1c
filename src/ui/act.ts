import { askAccountAnew } from '../api/accounts/account';
import { announce } from '../platform/screenReader';
import { type Press, sendOnce } from '../records/sendOnce';
import { beginChange, changeUnderWay, endChange } from '../records/underWay';
import { takeShopTicket } from '../session/appEvents';
import { createLatest } from '../util/latest';
import { showRefusal, showTip } from './dialogs';
import { secondTap } from './layers/lastTaps';

type Act<Data> = Press<Data> & Telling<Data>;

interface Verb {
  /** Says what failed when the service gives no reason: "取消失败". */
  refused: string;
  /** Names the act to whoever has gone on to another shop, where `refused` without "失败" doesn't. */
  verb?: string;
}

interface Telling<Data> extends Verb {
  /** The button turns into its opposite, as "下架" into "上架": a second tap must not undo the first. */
  turnsButton?: boolean;
  /** What keeps it from being sent, as an empty field. The merchant reads it, and nothing else happens. */
  fault?: string;
  /** What the merchant reads when it is done, if anything. It may depend on where they are by then. */
  done?: string | (() => string | undefined);
  /**
   * What the merchant reads when nobody knows whether it was done: "可能已打印". What can be sent again
   * without harm needs neither this nor a look: the merchant is asked to try again.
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
}

const presses = createLatest();

const UNSURE = '网络异常，暂时无法确认是否成功，请先刷新核对，未成功再重试';
const STILL_WAITING = '上次提交还在处理，请稍候';
const PATIENCE_MS = 1000;

/**
 * Changes something at the service, because the merchant asked for it: sends, marks what was pressed
 * as busy until the answer is told, and then tells it, a refusal always. The answer counts while
 * account and shop are the same, whatever else happened meanwhile. Returns whether it was done.
 */
export async function act<Data>(press: Act<Data>): Promise<boolean> {
  const { on, wanted = '', turnsButton, fault, done, refused, about } = press;
  const unsure = press.unsure ?? ((press.wasDone ?? press.wasMade) && UNSURE);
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
  const change = { wanted, name: () => nameOf(press, subjectOf(false)) };
  beginChange(on, change);
  const answer = await sendOnce(press, isSameShop);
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
    press.onDone?.(answer.data);
    if (word) showTip(subject ?? '提示', word);
    else if (turnsButton) announce(`${verbOf(press)}成功`);
    if (answer.wasMadeBefore) {
      showTip(subject ?? '提示', `上次已${verbOf(press)}成功；如之后改过内容，请核对`);
    }
  } else {
    press.onRefused?.();
    const reason = (answer.kind === 'noAnswer' && unsure) || answer.message.trim();
    if (answer.kind !== 'calledOff') showRefusal(refused, reason, undefined, subject);
  }
  press.reload?.();
  return answer.success;
}

/** For whoever reads of it elsewhere: "取消：#12 张同学". */
function nameOf(press: Verb, subject?: string): string {
  return subject ? `${verbOf(press)}：${subject}` : verbOf(press);
}

function verbOf({ refused, verb = refused.replace(/失败.*/, '') }: Verb): string {
  return verb;
}

/** Names what one form makes, as "coupons 3". */
export function newKey(what: string): string {
  keys += 1;
  return `${what} ${keys}`;
}

let keys = 0;
