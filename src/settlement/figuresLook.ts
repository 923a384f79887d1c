/** How a page writes its amounts and days, and what else it says. */
export interface FiguresLook {
  income: (amount?: string) => string;
  sales: (amount?: string) => string;
  /** Gets a day as 2024-05-01. */
  today: (day: string) => string;
  day: (day?: string) => string;
  range: (start: string, end: string) => string;
  todayHint?: string;
  salesHint?: string;
  noWeek: string;
}
