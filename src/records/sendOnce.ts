import { type ApiFailure, noAnswer } from '../net/answer';
import { listenToNewOwner } from '../session/appEvents';
import { reportFault } from '../util/reportFault';
import { faultOf } from './load';

export type Outcome<Data> = { success: true; data?: Data } | ApiFailure;

/**
 * Looks at the service whether it was done: what was not there before the press is there now. It is
 * asked when no answer came, and before the next press on the same button sends again. What it finds,
 * as the id of a draft, goes to `onDone` of the act. Undefined: the look had no answer either, as `wasSeen`
 * tells.
 *
 * When the button is pressed again, the form may hold other values than were sent. Where they can be saved
 * over what the first press has made, the look remembers its id and answers false, and `send` changes it.
 */
export type WasDone<Data> = (isPressedAgain: boolean) => Promise<Found<Data>>;

export type Found<Data> = boolean | undefined | { data: Data };

/** What was sent without an answer coming back, by its button: how to find out whether it was done. */
const unanswered = new Map<string, WasDone<unknown>>();
listenToNewOwner(() => unanswered.clear());

/**
 * A lost answer does not tell whether the thing was done, and to send it again may do it twice. So the
 * service is asked: at once, and once more before the next press, since its lists lag behind.
 */
export async function sendOnce<Data>(
  key: string,
  send: () => Promise<Outcome<Data>>,
  wasDone: WasDone<Data> | undefined,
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

function unseen(fault: unknown): undefined {
  reportFault(fault);
}

function doneWith<Data>(found: true | { data: Data }): Outcome<Data> {
  return found === true ? { success: true } : { success: true, data: found.data };
}
