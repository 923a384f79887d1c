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
