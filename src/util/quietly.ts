import { reportFault } from './reportFault';

/** Runs an action whose failure, at once or later, is no business of the merchant's. */
export function quietly(action?: (() => unknown) | null): void {
  if (!action) return;
  try {
    ignoreFailure(action());
  } catch (fault) {
    reportFault(fault);
  }
}

/** Swallows the later failure of a promise; any other value is left alone. */
export function ignoreFailure(result: unknown): void {
  if (result instanceof Promise || isThenable(result)) {
    Promise.resolve(result).catch(reportFault);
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
