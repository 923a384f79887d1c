/** The start of a day: that of the given moment, or of so many days after it. */
export function dayFrom(moment: Date, days = 0): Date {
  return new Date(moment.getFullYear(), moment.getMonth(), moment.getDate() + days);
}
