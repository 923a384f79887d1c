import { type ApiFailure, type ApiResult, failure, type OrBlank } from '../net/answer';
import { onlyRecordOf } from './values';

/** How an action ends that answers nothing but that it was done. */
export type ActionResult = { success: true; message?: undefined } | ApiFailure;

/** How the read of a page ends. */
export type PageResult<Row, Total = unknown> =
  { success: true; data: Row[]; total?: Total; message?: undefined } | ApiFailure;

/** The answer's payload as `read` understands it, or the answer's failure. A blank is read like a payload. */
export function readAnswer<T, Payload = unknown>(
  answer: ApiResult<Payload>,
  read: (payload: Payload) => T,
): ApiResult<T>;
export function readAnswer<T, Payload = unknown>(
  answer: OrBlank<Payload>,
  read: (payload: Payload) => T,
): OrBlank<T>;
export function readAnswer<T, Payload>(
  answer: OrBlank<Payload>,
  read: (payload: Payload) => T,
): OrBlank<T> {
  if (answer.success) return { success: true, data: read(answer.data) };
  const { blank, ...failure } = answer;
  return blank === undefined ? failure : { ...failure, blank: read(blank) };
}

/** As `readAnswer`, for an operation that returns one record: an answer without one is a failure. */
export function readRecord<T extends object>(
  answer: ApiResult,
  read: (record: unknown) => T,
): ApiResult<T> {
  if (answer.success && !onlyRecordOf(answer.data, read)) return failure('加载失败，请重试');
  return readAnswer(answer, read);
}

/** Whether it was done, whatever else the answer says. */
export function actionResult(answer: ApiResult): ActionResult {
  return answer.success ? { success: true } : answer;
}
