/** Runs an action whose failure, at once or later, is nobody's business. */
export function quietly(action?: (() => unknown) | null): void {
  if (!action) return;
  try {
    ignoreFailure(action());
  } catch {
    // Told to nobody on purpose.
  }
}

/** Swallows the later failure of a promise; any other value is left alone. */
export function ignoreFailure(result: unknown): void {
  if (result instanceof Promise || isThenable(result)) {
    Promise.resolve(result).catch(() => {});
  }
}

function isThenable(value: unknown): value is PromiseLike<unknown> {
  return (
    typeof value === 'object' &&
    value !== null &&
    'then' in value &&
    typeof value.then === 'function'
  );
}
