import { createAsyncStorage } from '@react-native-async-storage/async-storage';

const storage = createAsyncStorage('merchant');

/** The stored text, or nothing when the key was never written. */
export async function getItem(key: string): Promise<string | undefined> {
  return (await storage.getItem(key)) ?? undefined;
}

export function setItem(key: string, value: string): Promise<void> {
  return storage.setItem(key, value);
}

export function removeItem(key: string): Promise<void> {
  return storage.removeItem(key);
}

export function setItems(values: Readonly<Record<string, string>>): Promise<void> {
  return storage.setMany(values);
}

export function removeItems(keys: readonly string[]): Promise<void> {
  return storage.removeMany([...keys]);
}
