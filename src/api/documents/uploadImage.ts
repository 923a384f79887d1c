import { type ApiResult, failure, noAnswer, parseHttpJsonBody } from '../../net/answer';
import { DOMAINS } from '../../net/domains';
import { NO_ANSWER, send } from '../../net/sender';
import { filePart } from '../../platform/pickedFile';
import { exact, id, text } from '../read';
import { asApiRecord } from '../values';

export interface UploadImageResult {
  success: boolean;
  /** Where the picture stands from now on. */
  url?: string;
  /** The image service's own id of the file, when it gives one. */
  fssId?: string;
  /** On failure, for the user. */
  message?: string;
}

const UPLOAD_LIMIT_MS = 120_000;

/** Puts a picture of this device onto the image service. */
export async function uploadImage(uri: string): Promise<UploadImageResult> {
  const answer = await send(
    () => {
      const form = new FormData();
      // The service looks into the file itself and wants every one under this name and type.
      form.append('file', filePart(uri, 'abc.png', 'application/octet-stream'));
      // Node's types, there for the tests, hide that the phone's fetch takes its own FormData.
      const body = form as unknown as RequestInit['body'];
      return { url: DOMAINS.uploadImage, init: { method: 'POST', body }, limitMs: UPLOAD_LIMIT_MS };
    },
    { judge: readUploaded, messageOf: textOfFailure },
  );
  return answer.success ? { success: true, ...asApiRecord(answer.data) } : answer;
}

const fileIdOf = text(id('fssId', 'fileId', exact('fssID'), exact('FssId')));

function readUploaded(body: string): ApiResult<{ url: string; fssId?: string }> {
  const parsed = parseHttpJsonBody(body);
  if (!parsed.ok) return noAnswer(parsed.message);
  const first = asApiRecord(firstItem(parsed.json));
  const url = [first.url, parsed.json.url].find(
    (address): address is string => typeof address === 'string' && address !== '',
  );
  return url ? { success: true, data: { url, fssId: fileIdOf(first) } } : failure('图片上传失败');
}

/** The service answers with a list, with one under `data`, or with the file itself. */
function firstItem(answer: unknown): unknown {
  if (Array.isArray(answer)) return answer[0];
  const { data } = asApiRecord(answer);
  if (Array.isArray(data)) return data[0];
  return data === undefined || data === null ? undefined : answer;
}

function textOfFailure(error: unknown): string {
  const text = error instanceof Error ? error.message : '';
  if (text === NO_ANSWER) return '网络请求失败（图床上传），请检查网络后重试';
  return text || '网络错误';
}
