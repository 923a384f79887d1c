import {
  type ApiResult,
  failure,
  isApiJsonBusinessSuccess,
  noAnswer,
  parseHttpJsonBody,
} from '../../net/answer';
import { DOMAINS } from '../../net/domains';
import { isSuccess } from '../../net/fetchFile';
import { PATHS } from '../../net/paths';
import { NO_ANSWER, send } from '../../net/sender';
import { filePart, letGo, sizeOfFile } from '../../platform/pickedFile';
import { loggedOut } from '../../session/appEvents';
import { wording } from '../../util/wording';
import { exact, filledText, id, text } from '../read';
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

/** For the answer, and for a file whose size is unknown. */
const UPLOAD_LIMIT_MS = 120_000;
/** A weak line carries at least so much: 0.4 Mbit/s. */
const SLOWEST_BYTES_PER_MS = 50;

/** What was uploaded or is on its way, by its address on this device, so that nothing goes there twice. */
const uploads = new Map<string, Promise<UploadImageResult>>();
loggedOut.listen(() => uploads.clear());

/**
 * Puts a picture of this device onto the image service. The copy that the picker made of it goes then,
 * unless `isKept`. Who uploads the same picture again gets its address at once: no form need remember it.
 */
export function uploadImage(
  uri: string,
  { isKept = false }: { isKept?: boolean } = {},
): Promise<UploadImageResult> {
  return once(uri, async () => {
    const answer = await upload({ uri, failed: '图片上传失败' });
    if (answer.url && !isKept) void letGo(uri, answer.url, 'picture');
    return answer;
  });
}

function once(uri: string, send: () => Promise<UploadImageResult>): Promise<UploadImageResult> {
  const known = uploads.get(uri);
  if (known) return known;
  const sending = send().then((answer) => {
    if (!answer.url) uploads.delete(uri);
    return answer;
  });
  uploads.set(uri, sending);
  return sending;
}

/** As `uploadImage`, for a video, which says what it is. */
export function uploadVideo(
  uri: string,
  fileName = '',
  type = 'video/mp4',
): Promise<UploadImageResult> {
  return once(uri, async () => {
    const address = /^(file|content):\/\//.test(uri) ? uri : `file://${uri}`;
    const name = /\.[a-z\d]+$/i.test(fileName) ? fileName : 'feedback.mp4';
    const answer = await upload({ uri: address, name, type, failed: '视频上传失败' });
    if (answer.url) void letGo(uri, answer.url, 'video');
    return answer;
  });
}

/** A film of the applicant's face. No screen takes one: the face check has a page of its own. */
export function uploadFaceidLivenessVideo(path: string): Promise<UploadImageResult> {
  return uploadVideo(path, 'face_liveness.mp4');
}

/** A picture for the business managers. No screen has one for them. */
export function uploadManagerCenterPic(uri: string): Promise<UploadImageResult> {
  const url = DOMAINS.manager_center + PATHS.managerUploadPic;
  return upload({ uri, failed: '上传失败', url, read: readForManagers });
}

interface Upload {
  uri: string;
  name?: string;
  type?: string;
  /** What the user reads where the service gives no address. */
  failed: string;
  url?: string;
  read?: (body: string, failed: string, status: number) => ApiResult<{ url: string }>;
}

/** The service looks into pictures itself, and wants each under the same name and type. */
async function upload({
  uri,
  name = 'abc.png',
  type = 'application/octet-stream',
  failed,
  url = DOMAINS.uploadImage,
  read = readUploaded,
}: Upload): Promise<UploadImageResult> {
  const answer = await send(
    async () => {
      const limitMs = UPLOAD_LIMIT_MS + (await sizeOfFile(uri)) / SLOWEST_BYTES_PER_MS;
      const form = new FormData();
      form.append('file', filePart(uri, name, type));
      // Node's types, there for the tests, hide that the phone's fetch takes its own FormData.
      const body = form as unknown as RequestInit['body'];
      return { url, init: { method: 'POST', body }, limitMs };
    },
    { judge: (body, status) => read(body, failed, status), messageOf: textOfFailure },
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

const addressOf = filledText('url', 'fileUrl', 'imageUrl', 'picUrl');
const reasonOf = filledText('msg', 'message', 'messege');

/** With an address, this service need not say that it worked. */
function readForManagers(body: string, failed: string, status: number): ApiResult<{ url: string }> {
  const parsed = parseHttpJsonBody(body);
  if (!parsed.ok) return noAnswer(parsed.message);
  const { json } = parsed;
  const [data] = [json.data].flat();
  const url =
    addressOf(json) ?? addressOf(typeof data === 'string' ? { url: data } : asApiRecord(data));
  const hasWorked = isApiJsonBusinessSuccess(json) || (url && isSuccess(status));
  if (!hasWorked) return failure(reasonOf(json) ?? failed);
  return url ? { success: true, data: { url } } : failure('未返回图片地址');
}

const NO_LINE = wording(
  '网络请求失败（图床上传），请检查网络后重试',
  '图片上传失败，请检查网络后重试',
);

function textOfFailure(error: unknown): string {
  const text = error instanceof Error ? error.message : '';
  if (text === NO_ANSWER) return NO_LINE;
  return text || '网络错误';
}
