/** The browser's own store answers at once, which a page that starts waits for. */
export async function getItem(key: string): Promise<string | undefined> {
  return localStorage.getItem(key) ?? undefined;
}

export async function setItem(key: string, value: string): Promise<void> {
  localStorage.setItem(key, value);
}

export async function removeItem(key: string): Promise<void> {
  localStorage.removeItem(key);
}

export async function setItems(values: Readonly<Record<string, string>>): Promise<void> {
  for (const [key, value] of Object.entries(values)) localStorage.setItem(key, value);
}

export async function removeItems(keys: readonly string[]): Promise<void> {
  for (const key of keys) localStorage.removeItem(key);
}
