/** The days of a month in whole weeks, Sunday first; what lies outside the month is empty. */
export function buildMonthGrid(year: number, month: number): (Date | null)[] {
  const before = new Date(year, month, 1).getDay();
  const days = new Date(year, month + 1, 0).getDate();
  return Array.from({ length: Math.ceil((before + days) / 7) * 7 }, (_, cell) => {
    const day = cell - before + 1;
    return day >= 1 && day <= days ? new Date(year, month, day) : null;
  });
}
