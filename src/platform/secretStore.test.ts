import * as keychain from 'react-native-keychain';
import { getSecret, removeSecret, setSecret } from './secretStore';

const deciphered = jest.spyOn(keychain, 'getGenericPassword');
const stored = jest.spyOn(keychain, 'setGenericPassword');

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

test('a secret that the phone lost the key to gives way to a new one', async () => {
  deciphered.mockRejectedValue(new Error('key invalidated'));
  await expect(getSecret('lost')).rejects.toThrow('key invalidated');
  await setSecret('lost', 'new');
  expect(await getSecret('lost')).toBe('new');
});
