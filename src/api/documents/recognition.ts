import type { ApiResult } from '../../net/answer';
import { PATHS } from '../../net/paths';
import { apiPostFormUrlEncodedNoSign } from '../../net/sender';
import { readAnswer } from '../outcome';
import { filledText, recordReader } from '../read';

/** What a picture shows. */
export const RECOGNITION_TYPE = { business: 1, food: 2, idFront: 3, idBack: 4 } as const;

/** Reads a licence or an identity card whose picture stands at the picture service already. */
export function identifyCertificateByUrl(
  url: string,
  type: (typeof RECOGNITION_TYPE)[keyof typeof RECOGNITION_TYPE],
): Promise<ApiResult> {
  const fields = { url, type, sysCode: '1', mobile: '999' };
  return apiPostFormUrlEncodedNoSign('imgsvc', PATHS.idIdentify, fields);
}

/** The credit code on a business licence, when it can be made out. */
export async function idIdentify(url: string): Promise<ApiResult<{ creditCode?: string }>> {
  return readAnswer(await identifyCertificateByUrl(url, RECOGNITION_TYPE.business), readLicence);
}

const readLicence = recordReader({ creditCode: filledText('creditCode') });
