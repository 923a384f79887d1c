import * as keychain from 'react-native-keychain';
import { getSecret, removeSecret, setSecret } from './secretStore';

const deciphered = jest.spyOn(keychain, 'getGenericPassword');
const stored = jest.spyOn(keychain, 'setGenericPassword');

beforeEach(() => jest.clearAllMocks());

test('the phone deciphers a secret once and stores only what is new', async () => {
  expect(await Promise.all([getSecret('token'), getSecret('token')])).toEqual([
    undefined,
    undefined,
  ]);
  for (const value of ['', 'a', 'a', 'b']) {
    await setSecret('token', value);
    expect(await getSecret('token')).toBe(value);
  }
  await removeSecret('token');
  expect(await getSecret('token')).toBeUndefined();
  expect([deciphered.mock.calls.length, stored.mock.calls.length]).toEqual([1, 3]);
});

test('a merchant whose phone lost the key to the secrets can log in and out', async () => {
  const removed = jest.spyOn(keychain, 'resetGenericPassword');
  deciphered.mockRejectedValueOnce(new Error('key invalidated'));
  expect(await getSecret('lost')).toBeUndefined();

  stored.mockRejectedValueOnce(new Error('key invalidated'));
  await setSecret('lost', 'new');
  expect([removed, stored].map(({ mock }) => mock.calls.length)).toEqual([1, 2]);

  const outOfOrder = new Error('out of order');
  stored.mockRejectedValueOnce(outOfOrder).mockRejectedValueOnce(outOfOrder);
  await setSecret('lost', 'newer');
  expect(await getSecret('lost')).toBe('newer');

  removed.mockRejectedValueOnce(outOfOrder);
  await removeSecret('lost');
  expect(await getSecret('lost')).toBeUndefined();
});
