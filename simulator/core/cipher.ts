import { createCipheriv, createDecipheriv, createHash } from 'node:crypto';
import { settings } from '../../src/settings';

/** Opens the mobile numbers and passwords that the app sends, with code that the app does not share. */

export function openMobile(hex: unknown): string | undefined {
  return attempt(() => {
    const decipher = createDecipheriv('aes-128-ecb', settings.keys.mobile, null);
    return decipher.update(String(hex), 'hex', 'utf8') + decipher.final('utf8');
  });
}

/** The same form for what the platform sends: names and numbers of people. */
export function sealMobile(text: string): string {
  const cipher = createCipheriv('aes-128-ecb', settings.keys.mobile, null);
  return cipher.update(text, 'utf8', 'hex') + cipher.final('hex');
}

export function openPassword(text: unknown): string | undefined {
  return attempt(() => {
    const { password: key, passwordVector } = settings.keys;
    const decipher = createDecipheriv('aes-128-cbc', key, passwordVector).setAutoPadding(false);
    const base64 = String(text).replaceAll('__2B', '+').replaceAll('__2F', '/');
    const padded = decipher.update(base64, 'base64', 'utf8') + decipher.final('utf8');
    return padded.replace(/\0+$/, '');
  });
}

export const md5 = (text: string): string => createHash('md5').update(text, 'utf8').digest('hex');

function attempt(open: () => string): string | undefined {
  try {
    return open();
  } catch {
    return undefined;
  }
}
