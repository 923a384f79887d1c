import {
  getExpiryFieldValue,
  mapOcrToFields,
  mergeIdNameNumber,
  normalizeIdIdentifyOcrRaw,
} from '../../api/documents/documentFields';
import { LONG_TERM, parseExpiryRangeHint } from '../../api/documents/documentValidity';
import { identifyCertificateByUrl, RECOGNITION_TYPE } from '../../api/documents/recognition';
import { type ApiResult, failure } from '../../net/answer';
import type { Known } from './fillIn';

/** What the photo of one side of an identity card says. Nothing legible is a failure. */
export async function readIdCard(
  url: string,
  side: 'idFront' | 'idBack',
): Promise<ApiResult<Known>> {
  const answer = await identifyCertificateByUrl(url, RECOGNITION_TYPE[side]);
  if (!answer.success) return answer;
  const lines = mapOcrToFields('id', normalizeIdIdentifyOcrRaw(answer.data));
  const { name, idNo } = mergeIdNameNumber(lines, lines);
  const { isLong, beginYmd, endYmd } = parseExpiryRangeHint(getExpiryFieldValue(lines, 'id'));
  const found = {
    idCardName: name,
    idCardNumber: idNo,
    idCardBeginDate: beginYmd,
    idCardExpireDate: isLong ? LONG_TERM : endYmd,
  };
  const data = Object.fromEntries(Object.entries(found).filter(([, text]) => text !== ''));
  return Object.keys(data).length > 0 ? { success: true, data } : failure('');
}
