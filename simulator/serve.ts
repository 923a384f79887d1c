import type { IncomingMessage, ServerResponse } from 'node:http';
import { getRequestListener, type HttpBindings } from '@hono/node-server';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import type { Simulator } from './app';

type Next = (failure?: unknown) => void;

/** Otherwise the server replaces the global `Response`, of which earlier ones are then no instances. */
export const KEEPS_GLOBALS = { overrideGlobalObjects: false };

/** Puts the simulator in front of a server's own pages. */
export function simulatorMiddleware(simulator: Simulator) {
  const listener = getRequestListener(async (request, env) => {
    try {
      return await simulator.fetch(request);
    } catch {
      // The browser has to see a broken connection. It breaks in the middle of the answer, because a
      // browser silently repeats a request that was not answered at all.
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
