import { buildPostParams } from '../../net/envelope';
import { fetchFile, isSuccess } from '../../net/fetchFile';
import { PATHS } from '../../net/paths';
import { jsonPost } from '../../net/sender';
import { arrayBufferToBase64, textOfUtf8 } from '../../util/bytes';
import { pad2, toCompactDay } from '../../util/days';
import { textOf } from '../../util/text';
import { wording } from '../../util/wording';
import { apiCoalesce, asApiRecord, strFromApi } from '../values';

export type PdfDownloadResult = { ok: true; base64: string } | { ok: false; message: string };

/** Fetches a PDF whole. What is none, as the page of an error, is a failure. */
export async function downloadPdfAsBase64(url: string): Promise<PdfDownloadResult> {
  const address = url.trim();
  if (!address) return refused('地址为空');
  const file = await fetchFile({ url: address });
  if (!file.ok) return file;
  const { status, bytes } = file;
  if (!isSuccess(status)) return refused(notThere(status));
  if (bytes.length < SIGNATURE_LENGTH) return refused('文件无效或为空');
  if (!startsWith(bytes, PDF)) return refused('不是有效的 PDF 文件');
  return { ok: true, base64: arrayBufferToBase64(bytes) };
}

export type SettleOpenWillDocResult =
  { ok: true; base64: string; fileName: string; mime: string } | { ok: false; message: string };

/** The letter in which a merchant confirms that the account is theirs, filled in with their data. */
export async function downloadSettleOpenWillDocx(
  commercialId: unknown,
): Promise<SettleOpenWillDocResult> {
  const commercial_id = textOf(commercialId).trim();
  if (!commercial_id) return refused(wording('缺少商户 id', '缺少店铺信息，请重新登录'));
  const file = await fetchFile(
    jsonPost('user_merchant', PATHS.settleOpenWillDownload, buildPostParams({ commercial_id })),
  );
  if (!file.ok) return file;
  const { status, bytes, headers } = file;
  if (bytes.length < SIGNATURE_LENGTH) return refused('文件无效或为空');
  // Whatever its status, JSON is the reason why there is no file.
  const type = headers.get('Content-Type')?.toLowerCase() ?? '';
  if (type.includes('application/json') || bytes[0] === OPENING_BRACE) {
    return refused(reasonIn(bytes) || '下载失败');
  }
  if (!isSuccess(status)) return refused(notThere(status));
  const mime = WORD_TYPES.find(({ signature }) => startsWith(bytes, signature))?.mime;
  if (!mime) return refused('不是有效的 Word 文件');
  const fileName =
    decodeSettleOpenWillFileName(headers.get('Content-Disposition')) ||
    `开户意愿确认函_${commercial_id}_${stampOf(new Date())}.docx`;
  return { ok: true, base64: arrayBufferToBase64(bytes), fileName, mime };
}

/** The Chinese file name in a Content-Disposition header; the empty text where there is none. */
export function decodeSettleOpenWillFileName(header: string | null | undefined): string {
  const text = textOf(header);
  const extended = /filename\*\s*=\s*(?:UTF-8'')?([^;]*)/i.exec(text)?.[1]?.replace(/['"]/g, '');
  const plain = /filename\s*=\s*(?:"([^"]*)"|([^;]*))/i.exec(text);
  const name = [decoded(extended), decoded(plain?.[1] ?? plain?.[2])].find((each) =>
    IDEOGRAPH.test(each),
  );
  return name?.replace(/[\\/]/g, '_') ?? '';
}

function notThere(status: number): string {
  return wording(`下载失败（HTTP ${status}）`, '下载失败，请稍后重试');
}

const SIGNATURE_LENGTH = 4;
const PDF = [0x25, 0x50, 0x44, 0x46];
const OPENING_BRACE = 0x7b;
const IDEOGRAPH = /[\u4e00-\u9fff]/;
const WORD_TYPES = [
  {
    signature: [0x50, 0x4b],
    mime: 'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
  },
  { signature: [0xd0, 0xcf], mime: 'application/msword' },
];

function startsWith(bytes: Uint8Array, signature: readonly number[]): boolean {
  return signature.every((byte, index) => bytes[index] === byte);
}

function refused(message: string): { ok: false; message: string } {
  return { ok: false, message };
}

function stampOf(moment: Date): string {
  const time = [moment.getHours(), moment.getMinutes(), moment.getSeconds()];
  return toCompactDay(moment) + time.map(pad2).join('');
}

function reasonIn(bytes: Uint8Array): string | undefined {
  try {
    const { msg, message } = asApiRecord(JSON.parse(textOfUtf8(bytes)));
    return strFromApi(apiCoalesce(msg, message))?.trim();
  } catch {
    return undefined;
  }
}

/** A name comes percent-encoded, or as UTF-8 of which each byte was taken for a character. */
function decoded(name = ''): string {
  const text = name.trim();
  try {
    const isBytes = /[\u0080-\u00ff]/.test(text) && !/[^\0-\u00ff]/.test(text);
    return isBytes
      ? textOfUtf8(Uint8Array.from(text, (character) => character.charCodeAt(0)))
      : decodeURIComponent(text);
  } catch {
    return text;
  }
}
