import { settings } from '../settings';
import { probeNetworkPermissionEarly } from './startUp';

const [first, second] = settings.networkProbes;

test.each([
  ['an answer ends it', [404], [['HEAD', first]]],
  [
    'a broken service is no answer',
    [503, 204],
    [
      ['HEAD', first],
      ['HEAD', second],
    ],
  ],
  [
    'a second try counts whatever it says',
    [undefined, 503],
    [
      ['HEAD', first],
      ['GET', first],
    ],
  ],
  [
    'offline',
    [],
    [
      ['HEAD', first],
      ['GET', first],
      ['HEAD', second],
      ['GET', second],
    ],
  ],
])('the network probe: %s', async (_, statuses, requests) => {
  const network = jest.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('offline'));
  for (const status of statuses) {
    if (status) network.mockResolvedValueOnce(new Response(null, { status }));
    else network.mockRejectedValueOnce(new TypeError('offline'));
  }
  probeNetworkPermissionEarly();
  await new Promise(setImmediate);
  expect(network.mock.calls.map(([address, init]) => [init?.method, address])).toEqual(requests);
  network.mockRestore();
});
