import { perWorld } from '../core/perShop';

/** What one chat user wrote to another, as the chat kit carries it past the platform. */
export interface LineMessage {
  id: string;
  from: string;
  to: string;
  /** As the kit names them: "TIMTextElem", "TIMImageElem". */
  type: string;
  payload: unknown;
  cloudCustomData: string;
  /** In seconds. */
  time: number;
}

/** The line between chat users: shops, customers and managers. */
export const chatLineOf = perWorld(createChatLine);

/** A question for news is answered after so long at the latest. */
const PATIENCE_MS = 20_000;

function createChatLine() {
  const messages: LineMessage[] = [];
  const waiting = new Set<() => void>();
  const heardBy = (user: string) => messages.filter(({ from, to }) => [from, to].includes(user));

  function newsWithin(timeLimit: number): Promise<unknown> {
    return new Promise((resolve) => {
      waiting.add(() => resolve(true));
      setTimeout(resolve, timeLimit).unref();
    });
  }

  return {
    /** All that was carried, oldest first. */
    messages: messages as readonly LineMessage[],

    /** What is sent again, because its answer was lost, arrives but once. */
    carry(message: LineMessage): LineMessage {
      const known = messages.find(({ id }) => id === message.id);
      if (known) return known;
      messages.push(message);
      for (const tell of waiting) tell();
      waiting.clear();
      return message;
    },

    /** How many messages a user has sent and received. */
    countOf: (user: string) => heardBy(user).length,

    /** What a user has sent and received beyond so many. Waits a while for it. */
    async newsFor(user: string, known: number): Promise<LineMessage[]> {
      const end = Date.now() + PATIENCE_MS;
      while (heardBy(user).length <= known && Date.now() < end) await newsWithin(end - Date.now());
      return heardBy(user).slice(known);
    },
  };
}
