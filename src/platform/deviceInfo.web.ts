const ID_KEY = 'browser_id';

/** A page is not installed and has no version of its own. */
export function readVersionName(): string {
  return '';
}

/** A random id that this browser keeps. */
export function readUniqueId(): string {
  const known = localStorage.getItem(ID_KEY);
  if (known) return known;
  const bytes = crypto.getRandomValues(new Uint8Array(16));
  const id = Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
  localStorage.setItem(ID_KEY, id);
  return id;
}
