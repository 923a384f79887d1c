import { pad2 } from '../../util/days';

/**
 * The minutes after midnight that a text like "9:05" stands for. "24:00" comes after "23:59"; who
 * takes only the times of one day sees to that.
 */
export function parseHHmm(text: string): number | undefined {
  const parts = /^(\d{1,2}):(\d{2})$/.exec(text.trim());
  return parts ? Number(parts[1]) * 60 + Number(parts[2]) : undefined;
}

export function formatHHmm(minutes: number): string {
  return `${pad2(Math.floor(minutes / 60) % 24)}:${pad2(minutes % 60)}`;
}
