import { percentEncode } from '../../util/percentEncode';

/** An address for the world outside the app: without its query when that carries the login token. */
export function withoutLoginToken(url: string, token: string | null | undefined): string {
  if (!token) return url;
  const carriesToken = url.includes(token) || url.includes(percentEncode(token));
  return carriesToken ? url.replace(/[?#].*$/s, '') : url;
}
