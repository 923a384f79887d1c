import type { IncomingMessage, ServerResponse } from 'node:http';
import { getRequestListener, type HttpBindings } from '@hono/node-server';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import type { Simulator } from './app';

type Next = (failure?: unknown) => void;

/** Else the server puts a Response of its own in place of the system's, whose own kin it then denies. */
export const KEEPS_GLOBALS = { overrideGlobalObjects: false };

/** Puts the simulator in front of a server's own pages. */
export function simulatorMiddleware(simulator: Simulator) {
  const listener = getRequestListener(async (request, env) => {
    try {
      return await simulator.fetch(request);
    } catch {
      // A browser sees a broken connection where a test in process sees a rejection. It breaks within
      // the answer: a call that got no word of one is silently made again.
      const { outgoing } = env as HttpBindings;
      outgoing.writeHead(200, { 'Content-Length': 2 });
      outgoing.write('{', () => outgoing.destroy());
      return RESPONSE_ALREADY_SENT;
    }
  }, KEEPS_GLOBALS);

  return (request: IncomingMessage, response: ServerResponse, next: Next) => {
    if (/^\/(services|h5|simulator)\//.test(request.url ?? '')) void listener(request, response);
    else next();
  };
}
