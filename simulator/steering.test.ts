/** @jest-environment node */
import { buildPostParams } from '../src/net/envelope';
import { createSimulator } from './app';
import { applicationsOf } from './application/applications';
import { serveSite } from './serveSite';

const simulator = createSimulator();
const path = '/pub/commercial/settleInfo';
const data = { mp: '13800138011' };
let site: Awaited<ReturnType<typeof serveSite>>;

beforeAll(async () => {
  site = await serveSite(simulator, 'public');
});
beforeEach(() => simulator.reset());
afterAll(() => site.close());

async function post(address: string, body?: object) {
  const headers = { 'Content-Type': 'application/json' };
  const init = { method: 'POST', headers, body: JSON.stringify(body) };
  const response = await fetch(site.url + address, init);
  return { status: response.status, answer: await response.json() };
}

const steer = (name: string, body?: object) => post(`simulator/${name}`, body);
const readLog = async () => (await fetch(`${site.url}simulator/log`)).json();
const askService = () => post(`services/user_merchant${path}`, buildPostParams(data));

test('the platform is steered over HTTP', async () => {
  const busy = { status: 503, answer: { busy: true } };
  await steer('next', { path, times: 2, ...busy });
  expect([await askService(), await askService()]).toEqual([busy, busy]);
  expect(await askService()).toMatchObject({ status: 200, answer: { data: { stage: 1 } } });
  const headers = expect.objectContaining({ 'content-type': 'application/json' });
  const call = { service: 'user_merchant', method: 'POST', path, data, headers };
  expect(await readLog()).toEqual([call, call, call]);

  const now = '2031-02-03T12:00:00.000Z';
  await steer('clock', { now });
  const { id, name } = simulator.world.at().shop;
  expect(await steer('orders', { count: 1 })).toMatchObject({
    answer: { shopId: id, shopName: name },
  });
  const [newest] = simulator.orderBook().orders;
  expect(newest?.paidAt.getTime()).toBeGreaterThanOrEqual(Date.parse(now));

  const seeded = structuredClone(applicationsOf(simulator)[1]);
  Object.assign(applicationsOf(simulator)[1]?.saved ?? {}, { school_id: 3340 });
  expect(await steer('review')).toMatchObject({ status: 200 });
  await steer('reset');
  expect(await readLog()).toEqual([]);
  expect(applicationsOf(simulator)[1]).toEqual(seeded);
});

test.each([
  ['next', { answer: {} }],
  ['clock', { now: 'noon' }],
  ['orders', { count: 1, shopId: 5 }],
  ['lag', { ms: 'long' }],
])('a call to %s that makes no sense is refused and changes nothing', async (name, body) => {
  expect(await steer(name, body)).toMatchObject({ status: 400 });
  expect(await askService()).toMatchObject({ status: 200 });
});
