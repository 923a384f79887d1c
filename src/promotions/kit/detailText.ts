import type { ApiRecord } from '../../api/values';
import { leadingNumber } from '../../util/numbers';
import { isBlank, plainText } from '../../util/text';

/** A field of a saved promotion as text; a record, a list or nothing gives the empty text. */
export function detailScalarString(value: unknown): string {
  return plainText(value) ?? '';
}

/** The first of the fields that says something, blanks at its ends kept. */
export function detailFirstString(record: ApiRecord, keys: readonly string[]): string {
  return keys.map((key) => detailScalarString(record[key])).find((text) => !isBlank(text)) ?? '';
}

/** Where a figure is missing, a dash or the like may stand for it. */
export function isPlaceholderStatScalar(value: unknown): boolean {
  return ['', '-', '—', '--', 'null', 'undefined'].includes(
    detailScalarString(value).trim().toLowerCase(),
  );
}

/** The number in a figure such as "10,000张"; 0 when there is none. */
export function parseCouponStatNum(figure: string): number {
  return leadingNumber(figure.replace(/[，\s]/g, '')) ?? 0;
}

export function formatCouponStatCell(figure: string): string {
  return figure.trim() || '-';
}
