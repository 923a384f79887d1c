/** How the order service writes moments: "2027-01-01 12:30:45". */
export function stamp(date: Date): string {
  const [year, month, day, hour, minute, second] = parts(date);
  return `${year}-${month}-${day} ${hour}:${minute}:${second}`;
}

/** The 14 digits of a moment, which order lists are paged by: "20270101123045". */
export function digitStamp(date: Date): string {
  return parts(date).join('');
}

/** The day of a moment, as some write it: "2027-01-01". */
export function dashDay(date: Date): string {
  return parts(date).slice(0, 3).join('-');
}

/** The day of a moment: "20270101". */
export function dayOf(date: Date): string {
  return parts(date).slice(0, 3).join('');
}

function parts(date: Date): string[] {
  return [
    date.getFullYear(),
    date.getMonth() + 1,
    date.getDate(),
    date.getHours(),
    date.getMinutes(),
    date.getSeconds(),
  ].map((part) => String(part).padStart(2, '0'));
}
