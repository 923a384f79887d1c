/**
 * Runs asynchronous tasks one after another, so that a read-merge-write never works on what
 * another one is about to replace. A failed task fails its own caller only.
 */
export function createSerialQueue(): <T>(task: () => Promise<T>) => Promise<T> {
  let tail: Promise<unknown> = Promise.resolve();
  return (task) => {
    const result = tail.then(task);
    tail = result.catch(() => {});
    return result;
  };
}
