import { type ApiFailure, type ApiResult, CALLED_OFF, failure } from '../net/answer';
import type { Changes } from '../util/changesSince';
import { isSame } from '../util/layOver';

export interface SaveOver<Form> {
  /** What stands at the service now, as the form holds it. */
  read: () => Promise<ApiResult<Form, unknown>>;
  /** From `changesSince`, made when the form was opened. */
  changes: Changes<Form>;
  typed: Form;
  send: (form: Form) => Promise<{ success: true } | ApiFailure>;
  /** Where the service refuses to tell what stands there: whether all that was typed may replace it unseen. */
  mayReplace?: (refusal: ApiFailure<unknown>) => Promise<boolean>;
  wholes?: Wholes<Form>;
  /** In place of `isSame`, where the service writes what it keeps in another way. */
  areAlike?: (one: Form, other: Form) => boolean;
}

/**
 * Parts that are one thing each, as the account to which money goes: no old one is put back in place of one that
 * another phone has set since. The merchant reads of that, and opens the form anew.
 */
export interface Wholes<Form> {
  /** Names the form. */
  name: string;
  of: (form: Form) => readonly unknown[];
  /** The form as it was opened. Whatever is sent comes to it: without an answer it may stand there, too. */
  known: Form[];
}

/**
 * Saves a form of which the service takes the whole, as all delivery fees of a shop. Others work on the same
 * shop: what stands there is read again, and only what was touched here is changed. `onDone` of the `act`
 * hears what stands there from then on:
 *
 *   const changes = changesSince(opened); // as the form opens
 *   act({ on: FEES, send: () => saveOver({ read, changes, typed, send }), refused: '保存失败', onDone: show });
 *
 * A lost answer needs no `wasDone`: here it is looked whether the save arrived, and one that is sent again
 * does no harm.
 */
export async function saveOver<Form>({
  read,
  changes,
  typed,
  send,
  mayReplace,
  wholes,
  areAlike = isSame,
}: SaveOver<Form>): Promise<ApiResult<Form>> {
  const before = await read();
  if (!before.success && !(await mayReplace?.(before))) {
    return mayReplace && before.blank !== undefined ? CALLED_OFF : { ...before, blank: undefined };
  }
  const data = before.success ? changes(before.data, typed) : typed;
  if (wholes && before.success && hasNews(before.data, data, wholes)) {
    return failure(`${wholes.name}刚在别处改过，请返回后重新打开核对`);
  }
  wholes?.known.push(data);
  const answer = await send(data);
  if (answer.success) return { success: true, data };
  if (answer.kind !== 'noAnswer') return answer;
  const after = await read();
  return after.success && areAlike(after.data, changes(after.data, typed)) ? after : answer;
}

/** Whether something stands there that is neither known here nor sent back. */
function hasNews<Form>(now: Form, data: Form, { of, known }: Wholes<Form>): boolean {
  const isHere = (whole: unknown, index: number) =>
    [data, ...known].some((form) => isSame(of(form)[index], whole));
  return !of(now).every(isHere);
}
