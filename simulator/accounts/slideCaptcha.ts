import { constants, privateEncrypt, randomBytes } from 'node:crypto';
import { perWorld } from '../core/perShop';
import { GRAPH_TOKEN_PRIVATE_KEY } from './graphTokenKey';

export const slideCaptchasOf = perWorld(createSlideCaptchas);

export function createSlideCaptchas() {
  const awaited = new Set<string>();

  return {
    /** A graph token that only an app with the public key can open. */
    ask(): string {
      const token = randomBytes(16).toString('hex');
      awaited.add(token);
      return seal(token);
    },
    /** Returns what is wrong, if anything. A token counts once. */
    check(token: unknown): string | undefined {
      return awaited.delete(String(token)) ? undefined : '滑块验证已失效，请重新验证';
    },
  };
}

/** One raw RSA block: a zero, the token, a zero, and filler without a zero. */
function seal(token: string): string {
  const block = Buffer.alloc(KEY_BYTES);
  const end = 1 + block.write(token, 1, 'utf8');
  for (let at = end + 1; at < KEY_BYTES; at++) block[at] = 1 + Math.floor(Math.random() * 255);
  const key = { key: GRAPH_TOKEN_PRIVATE_KEY, padding: constants.RSA_NO_PADDING };
  return privateEncrypt(key, block).toString('base64');
}

const KEY_BYTES = 128;
