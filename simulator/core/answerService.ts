import { failureOf, successOf } from './answer';
import { type Fields, fieldReader, type ShopCall } from './call';
import { judgeCaller } from './caller';
import { readEnvelope } from './envelope';
import { findOperation } from './findOperation';
import { type NextAnswer, renamed } from './nextAnswers';
import { Refusal } from './refusal';
import type { Operation } from './service';
import type { World } from './world';

export interface LoggedCall {
  service: string;
  method: string;
  path: string;
  /** The opened business fields. */
  data: Fields;
  headers: Record<string, string>;
}

interface Platform {
  operations: readonly Operation[];
  world: World;
  log: LoggedCall[];
  takeNext(path: string): NextAnswer | undefined;
}

/** Judges and answers one call of a service, as "/services/{service}{path}". */
export async function answerService(request: Request, platform: Platform): Promise<Response> {
  const address = addressOf(new URL(request.url).pathname);
  const next = platform.takeNext(address.path);
  const response = await carryOut(request, address, platform, next);
  if (next?.lost) throw brokenConnection();
  return response;
}

async function carryOut(
  request: Request,
  { service, path }: Address,
  { operations, world, log }: Platform,
  next?: NextAnswer,
): Promise<Response> {
  const { method, headers } = request;
  const entry: LoggedCall = {
    service,
    method,
    path,
    data: {},
    headers: Object.fromEntries(headers),
  };
  log.push(entry);

  // A HEAD request is answered like a GET: it only asks whether the page exists.
  const asked = method === 'HEAD' ? 'GET' : method;
  const found = findOperation(operations, { service, method: asked, path });

  try {
    const { data, supplierId, deviceId } = await (found?.operation.read ?? readEnvelope)(request);
    entry.data = data;
    const shaped = next && (await shape(next));
    if (shaped) return shaped;
    if (!found) return answer(failureOf(service, `没有这个接口：${path}`, null), 404);

    const { operation, parts } = found;
    const fields = { ...data, ...parts };
    const caller = judgeCaller(world, operation, { fields, supplierId, headers });
    const { origin } = new URL(request.url);
    const field = fieldReader(fields);
    const call = { world, data, field, now: world.now(), origin, deviceId, ...caller };
    // `judgeCaller` has refused every call that lacks what the operation needs.
    const payload = await operation.handle(call as ShopCall);
    if (payload instanceof Response) return payload;
    const told = next?.rename ? renamed(payload, next.rename) : payload;
    return answer(successOf(service, told), next?.status);
  } catch (failure) {
    if (!(failure instanceof Refusal)) {
      // The app takes a fault of ours for a broken connection, and says nothing of it.
      if (!next?.cut) console.error(`${method} ${path}`, failure);
      throw failure;
    }
    return answer(failureOf(service, failure.message, failure.data), next?.status);
  }
}

interface Address {
  service: string;
  path: string;
}

/** Some hosts carry a path of their own, and one ends with a slash before the path's own. */
function addressOf(pathname: string): Address {
  const [, service = '', path = '/'] = /^\/services\/([^/]+)\/?(\/.*)$/.exec(pathname) ?? [];
  const own = OWN_PATHS[service];
  return { service, path: own && path.startsWith(own) ? path.slice(own.length) : path };
}

const OWN_PATHS: Record<string, string> = {
  transport: '/transport',
  search_center: '/search',
  im_logic: '/im',
};

/** The answer in place of the usual one, if that is wanted. */
export async function shape(next: NextAnswer): Promise<Response | undefined> {
  // The end of the tests waits for no late answer.
  if (next.delay) await new Promise((resolve) => setTimeout(resolve, next.delay).unref());
  if (next.cut) throw brokenConnection();
  if (next.text !== undefined) return new Response(next.text, { status: next.status });
  if (next.answer !== undefined) return answer(JSON.stringify(next.answer), next.status);
  return undefined;
}

function brokenConnection(): TypeError {
  return new TypeError('Network request failed');
}

function answer(json: string, status = 200): Response {
  return new Response(json, { status, headers: { 'Content-Type': 'application/json' } });
}
