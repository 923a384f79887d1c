import { type ApiFailure, noAnswer } from '../net/answer';
import { takeShopTicket } from '../session/appEvents';

/** What is on its way for each dish, by its code. It never fails. */
const turns = new Map<string, Promise<unknown>>();

/**
 * Changes to a dish go out one after the other, whichever page they come from. The save of its form sends
 * all of it: on a slow line it would put a dish back on sale that was taken off the shelf in the list
 * meanwhile. A form that opens reads the dish in its turn, too. What still waits when another shop is
 * entered is not sent.
 */
export function inTurn<Answer>(
  gdCodes: Iterable<string | undefined>,
  send: () => Promise<Answer>,
): Promise<Answer | ApiFailure> {
  const codes = [...gdCodes].filter((code) => code !== undefined);
  const isSameShop = takeShopTicket();
  const answer = Promise.all(codes.map((code) => turns.get(code))).then<Answer | ApiFailure>(() =>
    isSameShop() ? send() : noAnswer(''),
  );
  const turn = answer.catch(() => {});
  for (const code of codes) turns.set(code, turn);
  return answer;
}
