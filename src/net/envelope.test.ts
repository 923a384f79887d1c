/*
 * Compares whole envelopes with expected text, with the clock frozen and the phone's details
 * mocked. Signatures are recomputed with Node's MD5, independently of the app's own routine.
 * Consent, version and device id are module state, so each test loads fresh modules and states
 * whether consent was given.
 */
import { createHash } from 'node:crypto';
import type * as Consent from '../session/consent';
import { settings } from '../settings';
import type * as Envelope from './envelope';

const mockDeviceInfo = {
  readVersionName: jest.fn(() => ' 3.0.1 '),
  readUniqueId: jest.fn(() => 'device-7'),
};
// Jest lifts this call above the other code and lets the factory use outer variables only if their
// names begin with "mock".
jest.mock('../platform/deviceInfo', () => mockDeviceInfo);

type App = typeof Envelope & typeof Consent;

/** Version and device id are read once, so each test starts the app anew. */
function startApp({ agreed }: { agreed: boolean }): App {
  jest.resetModules();
  const consent: typeof Consent = require('../session/consent');
  if (agreed) consent.markPrivacyConsentAgreedInMemory();
  return { ...consent, ...require('./envelope') };
}

const md5 = (text: string) => createHash('md5').update(text, 'utf8').digest('hex');
const key = settings.keys.requestSigning;

beforeEach(() => {
  // The 999 milliseconds show that time is cut to whole seconds: rounding would give 1700000001.
  jest.useFakeTimers({ now: 1_700_000_000_999 });
  // Clears the call counts, which the consent test relies on, but keeps the implementations.
  jest.clearAllMocks();
});
afterEach(() => jest.useRealTimers());

test('a POST carries its fields in order, signed', () => {
  const { buildPostParams } = startApp({ agreed: true });
  // JSON drops the undefined field and keeps the null one.
  const envelope = buildPostParams({ b: '面', a: null, gone: undefined }, { supplierId: ' 12 ' });
  const data = '{"b":"面","a":null}';
  // Comparing entries checks the order too. The signed text joins version '3.0.1' and client type
  // '1' into '3.0.11', then adds data, device id, time and key; `supplierId` is not part of it.
  expect(Object.entries(envelope)).toEqual([
    ['app_version', '3.0.1'],
    ['device_id', 'device-7'],
    ['supplierId', '12'],
    ['client_type', '1'],
    ['time', '1700000000'],
    ['data', data],
    ['sign', md5(`3.0.11${data}device-71700000000${key}`)],
  ]);
  expect(buildPostParams({}, { supplierId: '  ' })).not.toHaveProperty('supplierId');
});

test('a GET signs its data sorted at every depth and sends it percent-encoded', () => {
  const { buildGetQuery, buildGetQueryInsertionOrder } = startApp({ agreed: true });
  // The signature covers this plain text, not its percent-encoded form. Names are sorted even
  // inside the array.
  const sorted = '{"a":{"c":[{"x":1,"y":2}],"d":"*~"},"b":1}';
  expect(buildGetQuery({ b: 1, a: { d: '*~', c: [{ y: 2, x: 1 }] } })).toBe(
    '?app_version=3.0.1&client_type=1&device_id=device-7&time=1700000000' +
      '&data=%7B%22a%22%3A%7B%22c%22%3A%5B%7B%22x%22%3A1%2C%22y%22%3A2%7D%5D%2C%22d%22%3A%22*%7E%22%7D%2C%22b%22%3A1%7D' +
      `&sign=${md5(`3.0.11${sorted}device-71700000000${key}`)}`,
  );
  expect(buildGetQueryInsertionOrder({ b: 1, a: 2 })).toContain(
    '&data=%7B%22b%22%3A1%2C%22a%22%3A2%7D&',
  );
  expect(buildGetQuery()).toContain('&data=%7B%7D&');
});

test('the phone is asked who it is after the consent only, and once', () => {
  const app = startApp({ agreed: false });
  // The fallbacks used before consent must not be kept, or the real values below would never
  // appear.
  expect(app.buildPostParams({})).toMatchObject({ app_version: '2.3.6', device_id: '' });
  expect(mockDeviceInfo.readVersionName).not.toHaveBeenCalled();
  expect(mockDeviceInfo.readUniqueId).not.toHaveBeenCalled();

  app.markPrivacyConsentAgreedInMemory();
  expect(app.buildPostParams({})).toMatchObject({ app_version: '3.0.1', device_id: 'device-7' });
  app.buildPostParams({});
  // Two envelopes were built since the consent, with a single read.
  expect(mockDeviceInfo.readUniqueId).toHaveBeenCalledTimes(1);
});

test('a phone that does not say who it is', () => {
  const { getRuntimeAppShortVersion, getAppDeviceId } = startApp({ agreed: true });
  // A blank version and a failing read both lead to the fallback values.
  mockDeviceInfo.readVersionName.mockReturnValueOnce(' ');
  mockDeviceInfo.readUniqueId.mockImplementationOnce(() => {
    throw new Error('no id');
  });
  expect(getRuntimeAppShortVersion()).toBe('2.3.6');
  expect(getAppDeviceId()).toBe('rn_unknown_device');
});
