import { settings } from '../settings';

/**
 * An answer in which each of the platform's own addresses is a secure one. It still sends some that begin
 * with http, and a release opens neither pictures nor pages there.
 */
export function withSecureAddresses(body: string): string {
  return body.replace(PLAIN_ADDRESS, (address, slashes: string, host: string) =>
    SECURE_HOSTS.has(host.toLowerCase()) ? `https:${slashes}${host}` : address,
  );
}

/** In JSON a slash may have a backslash before it. */
const PLAIN_ADDRESS = /\bhttp:((?:\\?\/){2})([\w.:-]+)/gi;

/** Those that the app itself reaches in this way. */
const SECURE_HOSTS = new Set(
  Array.from(JSON.stringify(settings).matchAll(/https:\/\/([\w.:-]+)/g), ([, host]) => host),
);
