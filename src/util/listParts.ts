/** The list with one of its records changed. */
export function changedAt<Part extends object>(
  list: readonly Part[],
  index: number,
  change: Partial<Part>,
): Part[] {
  return list.map((part, each) => (each === index ? { ...part, ...change } : part));
}

export function withoutAt<Part>(list: readonly Part[], index: number): Part[] {
  return list.filter((_, each) => each !== index);
}
