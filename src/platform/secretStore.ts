import {
  getGenericPassword,
  resetGenericPassword,
  setGenericPassword,
} from 'react-native-keychain';

/** Credentials, encrypted by the phone and readable by this app only. */
export async function getSecret(key: string): Promise<string | undefined> {
  const entry = await getGenericPassword({ service: key });
  return entry ? entry.password.slice(MARK.length) : undefined;
}

export async function setSecret(key: string, value: string): Promise<void> {
  const stored = await setGenericPassword(key, MARK + value, { service: key });
  if (!stored) throw new Error(`The phone did not store ${key}`);
}

export async function removeSecret(key: string): Promise<void> {
  await resetGenericPassword({ service: key });
}

/** Stands before every value, because the phone's store refuses an empty text. */
const MARK = '=';
