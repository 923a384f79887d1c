import { type ApiFailure, type ApiResult, wasSeen } from '../net/answer';
import type { Changes } from '../util/changesSince';
import { isSame } from '../util/layOver';

export interface SaveOver<Form> {
  /** What stands at the service now, as the form holds it. */
  read: () => Promise<ApiResult<Form>>;
  /** From `changesSince`, made when the form was opened. */
  changes: Changes<Form>;
  typed: Form;
  send: (form: Form) => Promise<{ success: true } | ApiFailure>;
}

/**
 * The part of an `act` that saves a form of which the service takes the whole, as all delivery fees of a shop.
 * Others work on the same shop: what stands there is read again, and only what was touched here is changed.
 * `onDone` hears what stands there from then on:
 *
 *   const changes = changesSince(opened);
 *   act({ on: FEES, ...saveOver({ read, changes, typed, send }), refused: '保存失败', onDone: show });
 */
export function saveOver<Form>({ read, changes, typed, send }: SaveOver<Form>) {
  return {
    // A look for these values is never taken for one for others.
    button: JSON.stringify(typed),

    async send(): Promise<ApiResult<Form>> {
      const now = await read();
      if (!now.success) return now;
      const data = changes(now.data, typed);
      const answer = await send(data);
      return answer.success ? { success: true, data } : answer;
    },

    async wasDone(): Promise<{ data: Form } | false | undefined> {
      const now = await read();
      const isDone = wasSeen(now, (data) => isSame(data, changes(data, typed)));
      return isDone && { data: now.data as Form };
    },

    // It may be saved again without harm.
    unsure: '网络异常，请重试',
  };
}
