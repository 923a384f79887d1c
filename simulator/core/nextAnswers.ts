/** What a test wants the next calls of a path to be answered, in place of the usual. */
export interface NextAnswer {
  path: string;
  /** How many calls; one unless told otherwise. */
  times?: number;
  /** Milliseconds to wait first. */
  delay?: number;
  /** The whole answer, as JSON. */
  answer?: unknown;
  /** The whole answer, as it stands. */
  text?: string;
  status?: number;
  /** The connection breaks before an answer. */
  cut?: boolean;
  /** The call is carried out, and its answer never arrives. */
  lost?: boolean;
  /** The usual answer, with other names for its fields. One without a new name is left out. */
  rename?: Record<string, string | null>;
}

export function createNextAnswers() {
  const waiting: { answer: NextAnswer; left: number }[] = [];

  return {
    add(answer: NextAnswer) {
      if (!answer.path) throw new Error('Say for which path.');
      waiting.push({ answer, left: answer.times ?? 1 });
    },
    take(path: string): NextAnswer | undefined {
      const found = waiting.find(({ answer, left }) => left > 0 && matches(answer.path, path));
      if (found) found.left -= 1;
      return found?.answer;
    },
    clear() {
      waiting.length = 0;
    },
  };
}

/** What an answer holds, its fields renamed however deep they stand. */
export function renamed(payload: unknown, names: NonNullable<NextAnswer['rename']>): unknown {
  if (Array.isArray(payload)) return payload.map((each) => renamed(each, names));
  if (typeof payload !== 'object' || payload === null) return payload;
  const fields = Object.entries(payload).flatMap(([name, value]) => {
    const told = name in names ? names[name] : name;
    return told ? [[told, renamed(value, names)]] : [];
  });
  return Object.fromEntries(fields);
}

/** A path that ends with "/" takes every path that goes on from there. */
function matches(pattern: string, path: string): boolean {
  return pattern.endsWith('/') ? path.startsWith(pattern) : path === pattern;
}
