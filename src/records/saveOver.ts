import { type ApiFailure, type ApiResult, wasSeen } from '../net/answer';
import { isSame, layOver, type RowKey } from '../util/layOver';

export interface SaveOver<Form> {
  /** What stands at the service now, as the form holds it. */
  read: () => Promise<ApiResult<Form>>;
  /** The same as the form began with it, and as it is now. */
  opened: Form;
  typed: Form;
  /** Tells rows apart that are changed one by one. */
  keyOf?: RowKey;
  /** In place of `layOver`, where fields hang together. */
  lay?: (now: Form, opened: Form, typed: Form) => Form;
  send: (form: Form) => Promise<{ success: true } | ApiFailure>;
}

/**
 * The part of an `act` that saves something of which the service takes the whole. What another phone has
 * changed since the form was opened stays, unless it was touched here, too. `onDone` hears what stands there
 * from then on:
 *
 *   act({ on: HOURS, ...saveOver({ read, opened, typed, send }), refused: '保存失败', onDone: show });
 */
export function saveOver<Form>({
  read,
  opened,
  typed,
  keyOf,
  lay = (now, from, to) => layOver(now, from, to, keyOf),
  send,
}: SaveOver<Form>) {
  return {
    // A look for these values is never taken for one for others.
    button: JSON.stringify(typed),

    async send(): Promise<ApiResult<Form>> {
      const now = await read();
      if (!now.success) return now;
      const data = lay(now.data, opened, typed);
      const answer = await send(data);
      return answer.success ? { success: true, data } : answer;
    },

    async wasDone(): Promise<{ data: Form } | false | undefined> {
      const now = await read();
      const isDone = wasSeen(now, (data) => isSame(data, lay(data, opened, typed)));
      return isDone && { data: now.data as Form };
    },

    // It may be saved again without harm.
    unsure: '网络异常，请重试',
  };
}
