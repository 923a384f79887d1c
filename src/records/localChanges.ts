/**
 * What was done to the rows of a list here, and what the answers of the service may not show yet: one may
 * have been on its way already, and the service's lists lag behind.
 */
export function createLocalChanges<Row>(
  keyOf: (row: Row) => string,
  versionOf?: (row: Row) => unknown,
) {
  const removed = new Set<string>();
  /** Rows that were changed since the list was last asked for: its answer doesn't know of it. */
  const changed = new Set<string>();
  /** What changed rows were before, by their keys: an answer that shows them so is out of date. */
  const formerVersions = new Map<string, unknown[]>();

  return {
    remove: (key: string) => removed.add(key),
    isRemoved: (key: string) => removed.has(key),

    /** Called with the row as it was before the change. */
    change(before: Row): void {
      const key = keyOf(before);
      changed.add(key);
      if (versionOf) {
        formerVersions.set(key, [...(formerVersions.get(key) ?? []), versionOf(before)]);
      }
    },

    /**
     * Called when the list is asked for from its top. Call what it returns with all that the answer lists:
     * what is removed there, too, may come back later, as when a refund is asked for again.
     */
    startOver(): (listed: ReadonlySet<string>) => void {
      const removedBefore = [...removed];
      changed.clear();
      return (listed) => {
        for (const key of removedBefore) if (!listed.has(key)) removed.delete(key);
      };
    },

    /** Whether a row of an answer is older than what was done to it here. */
    isOutdated(row: Row): boolean {
      const key = keyOf(row);
      if (changed.has(key) || formerVersions.get(key)?.includes(versionOf?.(row))) return true;
      formerVersions.delete(key);
      return false;
    },

    clear(): void {
      removed.clear();
      changed.clear();
      formerVersions.clear();
    },
  };
}
