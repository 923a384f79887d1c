import {
  getGenericPassword,
  resetGenericPassword,
  setGenericPassword,
} from 'react-native-keychain';

/**
 * The secrets as far as this run of the app knows them. The phone deciphers one value at a time,
 * slowly, and every request asks for the token.
 */
const known = new Map<string, Promise<string | undefined>>();

/**
 * Credentials, encrypted by the phone and readable by this app only. A phone can lose the key to
 * them, after a restore or a new screen lock: then they are gone, and the merchant logs in again.
 */
export function getSecret(key: string): Promise<string | undefined> {
  const secret = known.get(key) ?? read(key).catch(() => undefined);
  known.set(key, secret);
  return secret;
}

/** Where the phone's store is out of order, the value holds until the app ends. */
export async function setSecret(key: string, value: string): Promise<void> {
  if ((await getSecret(key)) === value) return;
  known.set(key, Promise.resolve(value));
  if (await isStored(key, value)) return;
  // What the phone lost the key to can stand in the way of the new value.
  await forget(key);
  await isStored(key, value);
}

export async function removeSecret(key: string): Promise<void> {
  known.set(key, Promise.resolve(undefined));
  await forget(key);
}

/** Stands before every value, because the phone's store refuses an empty text. */
const MARK = '=';

async function read(key: string): Promise<string | undefined> {
  const entry = await getGenericPassword({ service: key });
  return entry ? entry.password.slice(MARK.length) : undefined;
}

function isStored(key: string, value: string): Promise<boolean> {
  return setGenericPassword(key, MARK + value, { service: key }).then(Boolean, () => false);
}

/** A logout must not fail on an entry that nobody can decipher. */
async function forget(key: string): Promise<void> {
  await resetGenericPassword({ service: key }).catch(() => {});
}
