import { type ApiResult, failure } from '../../net/answer';
import { PATHS } from '../../net/paths';
import { apiPostFormUrlEncodedNoSign } from '../../net/sender';
import { type DocumentFields, type DocumentKind, mapOcrToFields } from './documentFields';

/** How the service calls what a picture shows. */
const TYPES: Record<DocumentKind, number> = { business: 1, food: 2, idFront: 3, idBack: 4 };

/**
 * Reads a licence or an identity card whose picture stands at the picture service already. Nothing
 * legible is a failure, too.
 */
export async function identifyCertificateByUrl(
  url: string,
  kind: DocumentKind,
): Promise<ApiResult<Partial<DocumentFields>>> {
  const answer = await apiPostFormUrlEncodedNoSign('imgsvc', PATHS.idIdentify, {
    url,
    type: TYPES[kind],
    sysCode: '1',
    mobile: '999',
  });
  if (!answer.success) return answer;
  const data = mapOcrToFields(kind, answer.data);
  return Object.keys(data).length > 0 ? { success: true, data } : failure('');
}
