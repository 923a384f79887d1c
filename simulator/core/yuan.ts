/** Amounts are counted in cents and told in yuan. */
export function yuan(cents: number): string {
  return (cents / 100).toFixed(2);
}

export function toCents(amount: unknown): number {
  return Math.round(Number(amount) * 100);
}

/** As some calls write it: "1,234.50". */
export function groupedYuan(cents: number): string {
  return yuan(cents).replace(/\B(?=(\d{3})+\.)/g, ',');
}
