import { createMailboxes } from '../core/mailbox';
import { perWorld } from '../core/perShop';

/** What one chat user wrote to another, as the chat kit carries it past the platform. */
interface LineMessage {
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
export const chatLineOf = perWorld(() => {
  const messages: LineMessage[] = [];
  const mailboxOf = createMailboxes();

  return {
    /** All that was carried, oldest first. */
    messages: messages as readonly LineMessage[],

    /** Tells both sides, on all their devices. What is sent again arrives but once. */
    carry(message: LineMessage): LineMessage {
      const known = messages.find(({ id }) => id === message.id);
      if (known) return known;
      messages.push(message);
      for (const user of [message.from, message.to]) mailboxOf(user).post(message);
      return message;
    },

    mailboxOf,
  };
});
