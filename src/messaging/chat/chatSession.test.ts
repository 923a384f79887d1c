import { seededShops } from '../../../simulator/core/seeds';
import { logInAs, useSimulator } from '../../../test/simulator';
import { DomainType } from '../../net/domains';
import { shopChanged } from '../../session/appEvents';
import { setShopId } from '../../session/session';
import { CHAT_TEXTS } from './chatFailures';
import { createChatSession, resolveTimSdkAppIdForDomain } from './chatSession';

const simulator = useSimulator();
const [shop, otherShop] = seededShops();
const askedFor = (path: string) => simulator.log.filter((call) => call.path === path).length;
const refuseLogin = (answer: object) => simulator.next({ path: '/kit/login', answer });

/** What comes of it once half a minute has passed. */
async function later<Answer>(answer: Promise<Answer>): Promise<Answer> {
  await jest.advanceTimersByTimeAsync(30_000);
  return answer;
}

beforeEach(() => logInAs('13800138000'));
afterEach(() => jest.useRealTimers());

test('whoever asks while a login is under way shares it, and afterwards nothing is sent', async () => {
  const session = createChatSession();
  const [one, other] = await Promise.all([session.ensureReady(), session.ensureReady(true)]);
  expect(one).toMatchObject({ success: true, data: { ownId: `merchant_${shop?.id}` } });
  expect(other).toBe(one);
  expect(session.store.getState().name).toBe('ready');
  await session.ensureReady();
  expect([askedFor('/v1/tim/usersig'), askedFor('/kit/login')]).toEqual([1, 1]);
});

test('after a switch the other shop is logged in, also when the first login was still under way', async () => {
  const session = createChatSession();
  const early = session.ensureReady();
  await setShopId(otherShop?.id);
  shopChanged.emit();
  const { data } = await session.ensureReady();
  expect(await early).toMatchObject({ success: false });
  expect(data?.ownId).toBe(`merchant_${otherShop?.id}`);
  expect(data?.kit.getLoginUser()).toBe(data?.ownId);
  expect(await session.resolveOwnId()).toMatchObject({ data: data?.ownId });
});

test.each([
  ['an expired signature', { code: 70001, message: 'UserSig expired' }, 2],
  ['a login that stands already', { code: 2501, message: 'Repeat Login' }, 1],
])('%s is no reason to stay outside', async (_, refusal, logins) => {
  jest.useFakeTimers();
  const session = createChatSession();
  refuseLogin(refusal);
  expect(await later(session.ensureReady())).toMatchObject({ success: true });
  expect(askedFor('/kit/login')).toBe(logins);
});

test('over the quota the shop goes on reading, and is let in again once somebody wants to write', async () => {
  jest.useFakeTimers();
  const session = createChatSession();
  refuseLogin({ code: 70398, message: 'number of accounts exceeds the limit' });
  expect(await later(session.ensureReady())).toMatchObject({ message: CHAT_TEXTS.quota });
  expect(session.store.getState().name).toBe('httpOnly');
  expect(await session.ensureReady()).toMatchObject({ message: CHAT_TEXTS.quota });
  expect(await session.resolveOwnId()).toMatchObject({ success: true });
  expect(askedFor('/kit/login')).toBe(1);
  expect(await session.ensureReady(true)).toMatchObject({ success: true });
});

test('a phone that another one threw out logs in again for a merchant who wants to chat, not by itself', async () => {
  jest.useFakeTimers();
  const session = createChatSession();
  simulator.next({ path: '/kit/news', answer: { code: 3002, message: 'multipleDevice' } });
  await later(session.ensureReady());
  expect(session.store.getState().name).toBe('thrownOut');
  expect(await session.ensureReady()).toMatchObject({ success: false });
  expect(askedFor('/kit/login')).toBe(1);
  expect(await session.enterAgain()).toMatchObject({ success: true });

  simulator.next({ path: '/kit/news', answer: { code: 3004, message: 'userSigExpired' } });
  await later(Promise.resolve());
  expect(session.store.getState().name).toBe('loggedOut');
  expect(await session.ensureReady()).toMatchObject({ success: true });
});

test('a login that is never answered ends, and the next one may work', async () => {
  jest.useFakeTimers();
  const session = createChatSession();
  simulator.next({ path: '/kit/login', delay: 3_600_000 });
  expect(await later(session.ensureReady())).toMatchObject({ message: CHAT_TEXTS.network });
  expect(session.store.getState().name).toBe('loggedOut');
  expect(await session.ensureReady()).toMatchObject({ success: true });
});

test('a logout leaves no user behind, and waits for nobody', async () => {
  const session = createChatSession();
  const { data } = await session.ensureReady();
  session.logOut();
  expect(session.store.getState().name).toBe('loggedOut');
  await new Promise(process.nextTick);
  expect(data?.kit.getLoginUser()).toBe('');
});

test('the real shops and the test shops have chat users of their own', () => {
  const { RELEASE, STAGE, TEST, DEV } = DomainType;
  const [release, stage, test, dev] = [RELEASE, STAGE, TEST, DEV].map(resolveTimSdkAppIdForDomain);
  expect([stage, dev]).toEqual([release, test]);
  expect(release).not.toBe(test);
});
