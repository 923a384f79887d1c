import {
  getGenericPassword,
  resetGenericPassword,
  setGenericPassword,
} from 'react-native-keychain';

/**
 * What the phone's store holds, as far as this run of the app knows. The phone deciphers one value
 * at a time, slowly, and every request asks for the token.
 */
const known = new Map<string, Promise<string | undefined>>();

/** Credentials, encrypted by the phone and readable by this app only. */
export async function getSecret(key: string): Promise<string | undefined> {
  const secret = known.get(key) ?? read(key);
  known.set(key, secret);
  try {
    return await secret;
  } catch (error) {
    known.delete(key);
    throw error;
  }
}

export async function setSecret(key: string, value: string): Promise<void> {
  if ((await getSecret(key).catch(() => undefined)) === value) return;
  const stored = await setGenericPassword(key, MARK + value, { service: key });
  if (!stored) throw new Error(`The phone did not store ${key}`);
  known.set(key, Promise.resolve(value));
}

export async function removeSecret(key: string): Promise<void> {
  await resetGenericPassword({ service: key });
  known.set(key, Promise.resolve(undefined));
}

/** Stands before every value, because the phone's store refuses an empty text. */
const MARK = '=';

async function read(key: string): Promise<string | undefined> {
  const entry = await getGenericPassword({ service: key });
  return entry ? entry.password.slice(MARK.length) : undefined;
}
