import { type ApiFailure, noAnswer } from '../net/answer';
import { listenToNewOwner } from '../session/appEvents';
import { reportFault } from '../util/reportFault';
import { faultOf } from './load';

export type Outcome<Data> = { success: true; data?: Data } | ApiFailure;

/** What a press asks for. `useActing` tells it while that is under way. */
export type Wanted = string | number | boolean;

/** What is sent because somebody pressed a button, and how to find out whether it was done. */
export type Press<Data> = {
  /**
   * What is acted on, as "order 123". Until the answer is there, no other press on it is sent. What a form
   * is about to make has no id yet: there each form names its own with `newKey`, so that the next new one
   * can be sent while the first still waits. Or all forms of a kind share one, as those for new coupons, and
   * `wanted` tells what they make: who leaves one and fills in the same anew makes none twice.
   */
  on: string;
  send: () => Promise<Outcome<Data>>;
} & (LooksForState<Data> | LooksForNew<Data>);

interface LooksForState<Data> {
  /**
   * What is to become of it: the new state, or which of its buttons was pressed. Pressed again for the same,
   * it may be done already. For anything else it is another change, and is sent.
   */
  wanted: Wanted;
  /** Looks at the service whether it stands as wanted, where no answer tells. */
  wasDone: Look<Data>;
  wasMade?: undefined;
  takeOver?: undefined;
}

interface LooksForNew<Data> {
  wanted?: Wanted;
  /**
   * Looks whether there is now what the form makes, and was not before. Pressed again, the form would make a
   * second one, whatever it holds by then: so who has changed it since is told to check.
   */
  wasMade?: Look<Data>;
  /** Where the form can be saved over what an earlier press has made: from now on `send` does that. */
  takeOver?(made: Data): void;
  wasDone?: undefined;
}

/**
 * What it finds, as the id of a draft, goes to `onDone` of the act. Undefined: the look had no answer either,
 * as `wasSeen` tells.
 */
type Look<Data> = () => Promise<Found<Data>>;

export type Found<Data> = boolean | undefined | { data: Data };

/** What was sent without an answer coming back, as it was pressed first. */
const unanswered = new Map<string, Press<unknown>>();
listenToNewOwner(() => unanswered.clear());

/**
 * A lost answer does not tell whether the thing was done, and to send it again may do it twice. So the
 * service is asked: at once, and once more before the same press sends again, since its lists lag behind.
 */
export async function sendOnce<Data>(
  press: Press<Data>,
  isSameShop: () => boolean,
): Promise<Outcome<Data> & { wasMadeBefore?: boolean }> {
  const { on, wanted, send } = press;
  // An order has one state: who cancels it after 已出餐 had no answer asks no more whether that arrived. A form
  // makes several things: a draft that had no answer is still looked for once the promotion itself was sent.
  const key = press.wasDone ? on : `${on}, ${wanted}`;
  const last = unanswered.get(key) as typeof press | undefined;
  const earlier = last?.wanted === wanted ? last : undefined;
  // The first press knows what stood there before the thing was sent at all.
  const first = earlier ?? press;
  let look = first.wasDone ?? first.wasMade;
  if (earlier && look) {
    const found = await look().catch(unseen);
    if (found === undefined) return noAnswer('');
    if (found && !press.takeOver) {
      unanswered.delete(key);
      return { ...doneWith(found), wasMadeBefore: earlier.wasMade !== undefined };
    }
    if (found) {
      if (found !== true) press.takeOver?.(found.data);
      // It may be sent twice without harm from now on.
      look = undefined;
    }
  }
  if (!earlier) unanswered.delete(key);
  const answer = await send().catch(faultOf);
  const isLost = !answer.success && answer.kind === 'noAnswer' && look !== undefined;
  let found = isLost && isSameShop() && (await look?.().catch(unseen));
  // The form may have been changed since the first press, which looks for what it held then.
  if (isLost && earlier && found === false && isSameShop()) {
    found = await press.wasMade?.().catch(unseen);
  }
  const end = found ? doneWith(found) : answer;
  if (!isSameShop()) return end;
  // Only what is done settles an earlier press: who is refused this time may still find it made by the next.
  if (end.success) unanswered.delete(key);
  else if (isLost) unanswered.set(key, first);
  return end;
}

function unseen(fault: unknown): undefined {
  reportFault(fault);
}

function doneWith<Data>(found: true | { data: Data }): Outcome<Data> {
  return found === true ? { success: true } : { success: true, data: found.data };
}
