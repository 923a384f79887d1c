import { bytesToHex, hexToBytes } from '@noble/hashes/utils.js';
import { settings } from '../settings';
import { bytesOfBase64, textOfUtf8 } from '../util/bytes';

/**
 * Opens the token of a slide check, which the platform sealed with its private key: in the bytes
 * of the opened number the token stands between the first two zeros.
 */
export function decryptSmsGraphToken(enciphered: string): string | undefined {
  const text = enciphered.trim();
  if (!text) return undefined;
  try {
    const { modulus, exponent } = readPublicKey(settings.keys.graphTokenPublicKey);
    const opened = powerModulo(toNumber(bytesOfBase64(text)), exponent, modulus);
    const block = toBytes(opened, toBytes(modulus).length);
    const start = block.indexOf(0) + 1;
    if (start === 0) return undefined;
    const end = block.indexOf(0, start);
    return textOfUtf8(block.subarray(start, end < 0 ? undefined : end));
  } catch {
    return undefined;
  }
}

function powerModulo(base: bigint, exponent: bigint, modulus: bigint): bigint {
  let result = 1n;
  let square = base % modulus;
  for (let bits = exponent; bits > 0n; bits >>= 1n) {
    if (bits & 1n) result = (result * square) % modulus;
    square = (square * square) % modulus;
  }
  return result;
}

/** The key's structure: [algorithm, bits: 0 and then [modulus, exponent]]. */
function readPublicKey(pem: string) {
  const key = element(bytesOfBase64(pem.replace(/-----.*?-----|\s/g, '')), 0);
  const numbers = element(element(key, 1).subarray(1), 0);
  return { modulus: toNumber(element(numbers, 0)), exponent: toNumber(element(numbers, 1)) };
}

/** The content of one of the elements that stand in a row, each after its kind and its length. */
function element(row: Uint8Array, index: number): Uint8Array {
  const [, first = 0] = row;
  // From 128 on, the length follows in so many bytes of its own.
  const start = first < 128 ? 2 : 2 + first - 128;
  const end = start + (first < 128 ? first : Number(toNumber(row.subarray(2, start))));
  return index > 0 ? element(row.subarray(end), index - 1) : row.subarray(start, end);
}

function toNumber(bytes: Uint8Array): bigint {
  return BigInt(`0x${bytesToHex(bytes)}`);
}

function toBytes(number: bigint, length = 0): Uint8Array {
  const hex = number.toString(16);
  return hexToBytes(hex.padStart(Math.max(length * 2, hex.length + (hex.length % 2)), '0'));
}
