/**
 * What happens at the platform, for a phone or browser that listens: it asks again and again for all
 * that came since the last letter it knows, and each answer waits until there is one.
 */
interface Mailbox {
  post(letter: unknown): void;
  /** Who does not know any yet is told at once from where to go on. */
  read(known?: number): Promise<{ letters: unknown[]; known: number }>;
}

const PATIENCE_MS = 20_000;

/** Everybody's mailbox by their name, made when it is first asked for. */
export function createMailboxes(): (name: string) => Mailbox {
  const mailboxes = new Map<string, Mailbox>();
  return (name) => {
    const mailbox = mailboxes.get(name) ?? createMailbox();
    mailboxes.set(name, mailbox);
    return mailbox;
  };
}

function createMailbox(): Mailbox {
  const letters: unknown[] = [];
  const waiting = new Set<(woken: unknown) => void>();

  return {
    post(letter) {
      letters.push(letter);
      for (const wake of waiting) wake(true);
      waiting.clear();
    },
    async read(known) {
      if (known === undefined) return { letters: [], known: letters.length };
      // After a reset a listener knows of more letters than there are.
      const from = Math.min(known, letters.length);
      if (from === letters.length) {
        await new Promise((resolve) => {
          waiting.add(resolve);
          setTimeout(resolve, PATIENCE_MS).unref();
        });
      }
      return { letters: letters.slice(from), known: letters.length };
    },
  };
}
