import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { getRequestListener } from '@hono/node-server';
import { serveStatic } from '@hono/node-server/serve-static';
import { Hono } from 'hono';
import type { Simulator } from './app';
import { KEEPS_GLOBALS, simulatorMiddleware } from './serve';

/** Serves the built app in a folder with the simulator beside it, on any free port of this machine only. */
export async function serveSite(simulator: Simulator, folder: string) {
  const simulate = simulatorMiddleware(simulator);
  const site = getRequestListener(
    new Hono().use(serveStatic({ root: folder })).fetch,
    KEEPS_GLOBALS,
  );
  const server = createServer((request, response) => {
    simulate(request, response, () => void site(request, response));
  });
  await new Promise<void>((resolve) => server.listen(0, 'localhost', resolve));
  return {
    url: `http://localhost:${(server.address() as AddressInfo).port}/`,
    close: () => server.close(),
  };
}
