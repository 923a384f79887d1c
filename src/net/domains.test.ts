/*
 * Checks how the environment is chosen, stored and applied to the service bases. The applied type
 * and `DOMAINS` are module state, so each test loads its own copy of the modules and reads results
 * from that copy. The imports above the helper are types only and load nothing.
 */
import type * as KeyValueStore from '../platform/keyValueStore';
import type * as MessagingRoutines from '../session/messagingRoutines';
import type * as Domains from './domains';

type App = typeof Domains & typeof KeyValueStore;

/** The environment belongs to the running app, so each test starts it anew. */
function startApp({ release = false } = {}): App {
  jest.resetModules();
  // Must come before the require below, because the module reads `__DEV__` once, while it loads.
  Object.assign(globalThis, { __DEV__: !release });
  return { ...require('../platform/keyValueStore'), ...require('./domains') };
}

afterEach(() => Object.assign(globalThis, { __DEV__: true }));

// With nothing stored, the default is written back as '0'. '2x' counts by its leading digit, while
// '7' names no environment and 'x' holds no number; both fall back to 0, and the stored text
// stays.
test.each([
  [undefined, 0, '0'],
  ['3', 3, '3'],
  ['2x', 2, '2x'],
  ['7', 0, '7'],
  ['x', 0, 'x'],
])('with %s stored the app starts in environment %i', async (stored, type, left) => {
  const app = startApp();
  if (stored) await app.setItem('Domaintype', stored);
  expect(await app.initDomainEnvironmentFromStorage()).toBe(type);
  expect(app.getAppliedDomainType()).toBe(type);
  expect(await app.getItem('Domaintype')).toBe(left);
});

test('a release build stays with the release services', async () => {
  const app = startApp({ release: true });
  // A development build would start in the test environment with this value; a release build
  // neither follows nor overwrites it.
  await app.setItem('Domaintype', '1');
  expect(await app.initDomainEnvironmentFromStorage()).toBe(app.DomainType.RELEASE);
  await app.persistDomainType(app.DomainType.TEST);
  expect(app.getAppliedDomainType()).toBe(app.DomainType.RELEASE);
  expect(await app.getItem('Domaintype')).toBe('1');
});

test('another environment moves the services and tells messaging', async () => {
  const app = startApp();
  const told: string[] = [];
  // Required after `startApp`, so that the routines are registered in the same module copy that
  // the domains module calls.
  const messaging: typeof MessagingRoutines = require('../session/messagingRoutines');
  messaging.registerMessagingRoutines({
    resetMerchantImForDomainChange: async () => {
      // Recording the type here proves that it is applied before messaging is told. The error that
      // follows must not keep the push routine from running.
      told.push(`chat ${app.getAppliedDomainType()}`);
      throw new Error('no chat');
    },
    syncMerchantPushRegistration: async () => {
      told.push('push');
    },
  });
  await app.persistDomainType(app.DomainType.DEV);
  expect(told).toEqual(['chat 2', 'push']);
  expect(await app.getItem('Domaintype')).toBe('2');
});

test('bases that carry more than a host', () => {
  const { DOMAINS } = startApp();
  // The `[^/]` before the slash rules out a doubled one where host and suffix meet.
  expect(DOMAINS.smsj).toMatch(/[^/]\/$/);
  expect(DOMAINS.transport).toMatch(/[^/]\/transport$/);
  expect(DOMAINS.search_center).toMatch(/[^/]\/search$/);
  expect(DOMAINS.im_logic).toMatch(/[^/]\/im$/);
  expect(DOMAINS.uploadImage).toMatch(/\/img\/upload\/[0-9A-Za-z]{22}\/multifile\/multipart$/);
  expect(DOMAINS.uploadImage.startsWith(DOMAINS.imgsvc)).toBe(true);
});

test('goods lists have a host of their own in the development environment only', () => {
  const { applyDomainType, DOMAINS, DomainType } = startApp();
  const { RELEASE, TEST, DEV, STAGE } = DomainType;
  const own = [RELEASE, TEST, DEV, STAGE].filter((type) => {
    applyDomainType(type);
    return DOMAINS.goods_ic !== DOMAINS.user_merchant;
  });
  expect(own).toEqual([DEV]);
});
