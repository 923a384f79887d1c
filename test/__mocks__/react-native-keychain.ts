/** The phone's protected store, as a map. */
const entries = new Map<string, string>();

interface Options {
  service: string;
}

export async function setGenericPassword(_user: string, password: string, { service }: Options) {
  // The phone refuses an empty secret.
  if (!password) throw new Error('Password is empty');
  entries.set(service, password);
  return { service, storage: 'map' };
}

export async function getGenericPassword({ service }: Options) {
  const password = entries.get(service);
  return password === undefined ? false : { service, username: service, password, storage: 'map' };
}

export async function resetGenericPassword({ service }: Options) {
  return entries.delete(service);
}

export async function getAllGenericPasswordServices() {
  return [...entries.keys()];
}
