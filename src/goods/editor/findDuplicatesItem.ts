/** The first name that occurs twice. Names such as "2" come before words, smallest first. */
export function findDuplicatesItem(names: readonly string[]): string | undefined {
  const counts: Record<string, number> = Object.create(null);
  for (const name of names.map((each) => each.trim())) {
    if (name) counts[name] = (counts[name] ?? 0) + 1;
  }
  return Object.keys(counts).find((name) => counts[name] !== 1);
}
