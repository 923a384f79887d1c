import type { SettleInfoDraft } from '../../api/application/application';
import { type ApiRecord, asApiRecord } from '../../api/values';
import { isRemoteHttpUrl, textOf } from '../../util/text';

/** The first of the fields that says anything, as trimmed text; else the empty text. */
export function pickStr(record: ApiRecord | null | undefined, ...keys: string[]): string {
  return keys.map((key) => textOf(record?.[key]).trim()).find(Boolean) ?? '';
}

/** The service knows these fields under several names, and may send any of them back. */
const ALIASES: Record<string, readonly string[]> = {
  contact_name: ['contactName', 'contact'],
  shop_name: ['shopName'],
  address: ['shop_addr'],
  service_tel: ['serviceTel', 'tel'],
  pic_list: ['picList'],
};

/** The draft with what was just saved. The check code is no part of an application. */
export function mergeInfoDraftWithSaveFields(
  draft: SettleInfoDraft | null | undefined,
  { captcha: _, ...fields }: ApiRecord,
): SettleInfoDraft {
  const merged: Record<string, unknown> = { ...asApiRecord(draft) };
  for (const [name, value] of Object.entries(fields)) {
    if (value === undefined) continue;
    merged[name] = value;
    if (value !== null) for (const alias of ALIASES[name] ?? []) merged[alias] = value;
  }
  return merged;
}

export const MOST_FACADE_PHOTOS = 5;

/** The photos of the store's front, as an application holds them. */
export function parsePicListUris(draft: SettleInfoDraft | null | undefined): string[] {
  const text = pickStr(draft, 'pic_list', 'picList');
  const uris = textsOf(text);
  if (uris.length > 0) return uris.slice(0, MOST_FACADE_PHOTOS);
  return isRemoteHttpUrl(text) || text.startsWith('file:') ? [text] : [];
}

function textsOf(json: string): string[] {
  try {
    const list: unknown = JSON.parse(json);
    if (!Array.isArray(list)) return [];
    return list.flatMap((entry) => (typeof entry === 'string' && entry.trim()) || []);
  } catch {
    return [];
  }
}
