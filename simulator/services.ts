import { accountOperations } from './accounts';
import { failureOf, successOf } from './answer';
import { judgeCaller } from './caller';
import { captchaOperations } from './captchas';
import { openEnvelope } from './envelope';
import { matches, type NextAnswer } from './nextAnswers';
import { type Operation, Refusal } from './operation';
import { orderOperations } from './orders';
import { pictureOperations } from './pictures';
import { refundOperations } from './refunds';
import { settleOperations } from './settle';
import { verificationOperations } from './verification';
import type { World } from './world';

const OPERATIONS: Operation[] = [
  ...accountOperations,
  ...settleOperations,
  ...captchaOperations,
  ...pictureOperations,
  ...orderOperations,
  ...refundOperations,
  ...verificationOperations,
];

export interface LoggedCall {
  service: string;
  method: string;
  path: string;
  /** The opened business fields. */
  data: Record<string, unknown>;
  headers: Record<string, string>;
}

interface Platform {
  world: World;
  now: Date;
  log: LoggedCall[];
  takeNext(path: string): NextAnswer | undefined;
}

/** Judges and answers one call of a service, as "/services/{service}{path}". */
export async function answerService(request: Request, platform: Platform): Promise<Response> {
  const { world, now, log, takeNext } = platform;
  const { origin, pathname } = new URL(request.url);
  const { service, path } = addressOf(pathname);
  const entry: LoggedCall = {
    service,
    method: request.method,
    path,
    data: {},
    headers: Object.fromEntries(request.headers),
  };
  log.push(entry);

  const operation = OPERATIONS.find(
    (candidate) =>
      candidate.service === service &&
      candidate.method === request.method &&
      matches(candidate.path, path),
  );
  const next = takeNext(path);

  try {
    const opened = await (operation?.open ?? openEnvelope)(request);
    entry.data = opened.data;
    const shaped = next && (await shape(next));
    if (shaped) return shaped;
    if (!operation) return answer(failureOf(service, `没有这个接口：${path}`), 404);

    const caller = judgeCaller(world, operation.access, opened);
    const rest = path.slice(operation.path.length);
    const payload = operation.handle({ world, now, origin, rest, data: opened.data, ...caller });
    if (payload instanceof Response) return payload;
    return answer(successOf(service, payload), next?.status);
  } catch (failure) {
    if (!(failure instanceof Refusal)) throw failure;
    return answer(failureOf(service, failure.message), next?.status);
  }
}

/** Some hosts carry a path of their own, and one ends with a slash before the path's own. */
function addressOf(pathname: string): { service: string; path: string } {
  const [, service = '', path = '/'] = /^\/services\/([^/]+)\/?(\/.*)$/.exec(pathname) ?? [];
  const own = OWN_PATHS[service];
  return { service, path: own && path.startsWith(own) ? path.slice(own.length) : path };
}

const OWN_PATHS: Record<string, string> = {
  transport: '/transport',
  search_center: '/search',
  im_logic: '/im',
};

async function shape(next: NextAnswer): Promise<Response | undefined> {
  if (next.delay) await new Promise((resolve) => setTimeout(resolve, next.delay));
  if (next.cut) throw new TypeError('Network request failed');
  if (next.text !== undefined) return new Response(next.text, { status: next.status });
  if (next.answer !== undefined) return answer(JSON.stringify(next.answer), next.status);
  return undefined;
}

function answer(json: string, status = 200): Response {
  return new Response(json, { status, headers: { 'Content-Type': 'application/json' } });
}
