import { createStore } from 'zustand/vanilla';
import type { ApiFailure } from '../net/answer';
import { takeShopTicket } from '../session/appEvents';
import { createLatest } from '../util/latest';
import { faultOf } from './load';

/**
 * What the service is asked before something opens, as a document or a calendar. It changes nothing,
 * so it holds up nothing, as an `act` does: the newest question counts.
 *
 *   const answer = await questions.ask(orderCode, () => findPolicy(orderCode));
 *   if (answer?.success) …
 */
export function createQuestions() {
  /** What is asked just now: its button is busy. */
  const store = createStore<{ asking?: string }>(() => ({}));
  const asked = createLatest();

  return { store, ask, drop };

  /** Answers nothing once something else was asked. */
  async function ask<Answer>(
    asking: string,
    send: () => Promise<Answer>,
  ): Promise<Answer | ApiFailure | undefined> {
    const isNewest = asked.take();
    const isSameShop = takeShopTicket();
    store.setState({ asking });
    const answer = await send().catch(faultOf);
    if (!isNewest()) return undefined;
    store.setState({ asking: undefined });
    return isSameShop() ? answer : undefined;
  }

  /** Whoever has gone on to something else wants no answer any more. */
  function drop(): void {
    asked.drop();
    store.setState({ asking: undefined });
  }
}
