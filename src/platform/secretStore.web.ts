/**
 * A browser has no protected store for a page: this one is NOT protected. It serves development
 * and demonstration, with accounts of the simulator.
 */
export async function getSecret(key: string): Promise<string | undefined> {
  return localStorage.getItem(key) ?? undefined;
}

export async function setSecret(key: string, value: string): Promise<void> {
  localStorage.setItem(key, value);
}

export async function removeSecret(key: string): Promise<void> {
  localStorage.removeItem(key);
}
