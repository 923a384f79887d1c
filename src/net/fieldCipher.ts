import { cbc, ecb } from '@noble/ciphers/aes.js';
import { bytesToHex, hexToBytes, utf8ToBytes } from '@noble/ciphers/utils.js';
import { settings } from '../settings';
import { bytesOfBase64, textOfUtf8 } from '../util/bytes';
import { textOf } from '../util/text';

const BLOCK = 16;

const mobileCipher = () => ecb(utf8ToBytes(settings.keys.mobile));
const passwordCipher = () =>
  cbc(utf8ToBytes(settings.keys.password), utf8ToBytes(settings.keys.passwordVector), {
    disablePadding: true,
  });

/** The form in which mobile numbers travel. */
export function encryptMpQivAes128EcbHex(text: string): string {
  return bytesToHex(mobileCipher().encrypt(utf8ToBytes(text))).toUpperCase();
}

/** The merchant service takes an enciphered mobile number under two names. */
export function mobileFields(mobile: string) {
  const enciphered = encryptMpQivAes128EcbHex(mobile.trim());
  return { mp: enciphered, mp_encryption: enciphered };
}

/** The form in which passwords travel: filled up with zero bytes, in a Base64 without "+", "/" and "=". */
export function encryptPassword(text: string): string {
  const bytes = utf8ToBytes(text);
  if (bytes.length === 0) return '';
  const blocks = new Uint8Array(Math.ceil(bytes.length / BLOCK) * BLOCK);
  blocks.set(bytes);
  return btoa(String.fromCharCode(...passwordCipher().encrypt(blocks)))
    .replaceAll('+', '__2B')
    .replaceAll('/', '__2F')
    .replaceAll('=', '');
}

/**
 * The recognition service gives the name and number of an identity card as plain text or in either
 * of the forms above. What makes no sense deciphered stays as it came.
 */
export function decryptOcrIdFieldValue(value: unknown, field: 'name' | 'idNumber'): string {
  const text = textOf(value).trim();
  if (field === 'name') {
    return IDEOGRAPH.test(text) ? text : (decipher(text, readName) ?? text);
  }
  return (ID_NUMBER.test(text) ? text : (decipher(text, readIdNumber) ?? text)).toUpperCase();
}

export function decryptMpQivAes128EcbHex(text: string): string | undefined {
  try {
    return textOfUtf8(mobileCipher().decrypt(hexToBytes(text.trim()))) || undefined;
  } catch {
    return undefined;
  }
}

export function decryptQivAes128CbcModifiedB64(text: string): string | undefined {
  if (!/__2[BF]/.test(text)) return undefined;
  try {
    const base64 = text.trim().replaceAll('__2B', '+').replaceAll('__2F', '/');
    const deciphered = textOfUtf8(passwordCipher().decrypt(bytesOfBase64(base64)));
    return deciphered.replace(/\0+$/, '').trim() || undefined;
  } catch {
    return undefined;
  }
}

const IDEOGRAPH = /[\u4e00-\u9fa5]/;
const LATIN_NAME = /^[a-z][a-z ·.]{0,28}$/i;
const ID_NUMBER = /^\d{17}[\dx]$/i;

function decipher(
  text: string,
  read: (deciphered: string) => string | undefined,
): string | undefined {
  for (const decrypt of [decryptMpQivAes128EcbHex, decryptQivAes128CbcModifiedB64]) {
    const deciphered = decrypt(text);
    const result = deciphered && read(deciphered);
    if (result) return result;
  }
  return undefined;
}

function readName(deciphered: string): string | undefined {
  const name = deciphered.trim();
  return isClean(name) && (IDEOGRAPH.test(name) || LATIN_NAME.test(name)) ? name : undefined;
}

function readIdNumber(deciphered: string): string | undefined {
  const number = deciphered.replace(/\s/g, '');
  const isIdNumber = ID_NUMBER.test(number) || /^\d{15,18}$/.test(number);
  return isClean(deciphered) && isIdNumber ? number : undefined;
}

/** Whether a text has only readable characters. A wrong key leaves others. */
function isClean(text: string): boolean {
  return !/[^\t\n\r\u0020-\ufffc\ufffe\uffff]/.test(text);
}
