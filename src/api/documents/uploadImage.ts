import { type ApiResult, failure, noAnswer, parseHttpJsonBody } from '../../net/answer';
import { DOMAINS } from '../../net/domains';
import { PATHS } from '../../net/paths';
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
/** For 50 MB by way of a weak line. */
const VIDEO_UPLOAD_LIMIT_MS = 600_000;

/** Puts a picture of this device onto the image service. */
export function uploadImage(uri: string): Promise<UploadImageResult> {
  // The service looks into the file itself and wants every picture under this name and type.
  const picture = () => filePart(uri, 'abc.png', 'application/octet-stream');
  return upload(picture, '图片上传失败', UPLOAD_LIMIT_MS);
}

/** As `uploadImage`, for a video, which says what it is. */
export function uploadVideo(
  uri: string,
  fileName = '',
  type = 'video/mp4',
): Promise<UploadImageResult> {
  const address = /^(file|content):\/\//.test(uri) ? uri : `file://${uri}`;
  const name = /\.[a-z\d]+$/i.test(fileName) ? fileName : 'feedback.mp4';
  return upload(() => filePart(address, name, type), '视频上传失败', VIDEO_UPLOAD_LIMIT_MS);
}

/** A film of the applicant's face. No screen takes one: the face check has a page of its own. */
export function uploadFaceidLivenessVideo(path: string): Promise<UploadImageResult> {
  return uploadVideo(path, 'face_liveness.mp4');
}

/** A picture for the business managers. No screen has one for them. */
export function uploadManagerCenterPic(uri: string): Promise<UploadImageResult> {
  const url = DOMAINS.manager_center + PATHS.managerUploadPic;
  const picture = () => filePart(uri, 'abc.png', 'application/octet-stream');
  return upload(picture, '上传失败', UPLOAD_LIMIT_MS, url);
}

async function upload(
  file: () => Blob,
  failed: string,
  limitMs: number,
  url = DOMAINS.uploadImage,
): Promise<UploadImageResult> {
  const answer = await send(
    () => {
      const form = new FormData();
      form.append('file', file());
      // Node's types, there for the tests, hide that the phone's fetch takes its own FormData.
      const body = form as unknown as RequestInit['body'];
      return { url, init: { method: 'POST', body }, limitMs };
    },
    { judge: (body) => readUploaded(body, failed), messageOf: textOfFailure },
  );
  return answer.success ? { success: true, ...asApiRecord(answer.data) } : answer;
}

const fileIdOf = text(id('fssId', 'fileId', exact('fssID'), exact('FssId')));

function readUploaded(body: string, failed: string): ApiResult<{ url: string; fssId?: string }> {
  const parsed = parseHttpJsonBody(body);
  if (!parsed.ok) return noAnswer(parsed.message);
  const first = asApiRecord(firstItem(parsed.json));
  const url = [first.url, parsed.json.url].find(
    (address): address is string => typeof address === 'string' && address !== '',
  );
  return url ? { success: true, data: { url, fssId: fileIdOf(first) } } : failure(failed);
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
