import type * as KeyValueStore from '../platform/keyValueStore';
import type * as Consent from './consent';

const mockNative = { isAgreed: jest.fn(), setAgreed: jest.fn() };
jest.mock('react-native', () => ({ NativeModules: { QivPrivacyConsent: mockNative } }));

type App = typeof Consent & typeof KeyValueStore;

const CONSENT = '@qiv_privacy_consent_agreed_v2';

/** The consent in memory belongs to the running app, so each test starts it anew. */
function startApp(): App {
  jest.resetModules();
  return { ...require('../platform/keyValueStore'), ...require('./consent') };
}

beforeEach(() => {
  mockNative.isAgreed.mockReset().mockResolvedValue(false);
  mockNative.setAgreed.mockReset().mockResolvedValue(undefined);
});

test('nobody agreed yet', async () => {
  const app = startApp();
  expect(await app.getPrivacyConsentAgreed()).toBe(false);
  expect(app.isPrivacyConsentAgreedSync()).toBe(false);
  expect(mockNative.setAgreed).not.toHaveBeenCalled();
});

test('the native consent counts and is stored', async () => {
  const app = startApp();
  mockNative.isAgreed.mockResolvedValue(true);
  expect(await app.getPrivacyConsentAgreed()).toBe(true);
  expect(app.isPrivacyConsentAgreedSync()).toBe(true);
  expect(await app.getItem(CONSENT)).toBe('1');
});

test.each([
  ['says no', () => mockNative.isAgreed.mockResolvedValue(false)],
  ['fails', () => mockNative.isAgreed.mockRejectedValue(new Error('gone'))],
])('the stored consent wins when the native side %s', async (_, arrange) => {
  const app = startApp();
  arrange();
  await app.setItem(CONSENT, '1');
  expect(await app.getPrivacyConsentAgreed()).toBe(true);
  expect(app.isPrivacyConsentAgreedSync()).toBe(true);
  expect(mockNative.setAgreed).toHaveBeenCalled();
});

test('agreeing opens the requests at once and is stored whatever the native side does', async () => {
  const app = startApp();
  mockNative.setAgreed.mockRejectedValue(new Error('gone'));
  const stored = app.setPrivacyConsentAgreed();
  expect(app.isPrivacyConsentAgreedSync()).toBe(true);
  await stored;
  expect(await app.getItem(CONSENT)).toBe('1');
});
