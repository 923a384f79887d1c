/** What somebody waits for, or undefined once they have waited long enough. */
export async function atMost<Value>(
  limitMs: number,
  answer: Promise<Value>,
): Promise<Value | undefined> {
  let limit: ReturnType<typeof setTimeout> | undefined;
  const late = new Promise<undefined>((resolve) => {
    limit = setTimeout(() => resolve(undefined), limitMs);
  });
  return Promise.race([answer, late]).finally(() => clearTimeout(limit));
}

/** As `atMost`, with one limit for several waits, one after another. */
export function createPatience(limitMs: number) {
  let left = limitMs;
  return async <Value>(answer: Promise<Value>): Promise<Value | undefined> => {
    const since = Date.now();
    const value = await atMost(left, answer);
    left = Math.max(left - (Date.now() - since), 0);
    return value;
  };
}

export type Patience = ReturnType<typeof createPatience>;
