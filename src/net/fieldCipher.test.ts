/*
 * Checks both ciphers against Node's own crypto, then feeds plain, enciphered and senseless values
 * to the reader of identity card fields. Keys come from the settings, as in the code under test.
 */
import { createDecipheriv } from 'node:crypto';
import { settings } from '../settings';
import { decryptOcrIdFieldValue, encryptMpQivAes128EcbHex, encryptPassword } from './fieldCipher';

const { mobile, password, passwordVector } = settings.keys;

test('a mobile number travels as one enciphered block in upper-case hex', () => {
  // Eleven bytes are padded to one block of 16, which makes 32 hex digits.
  const sent = encryptMpQivAes128EcbHex('13800138000');
  expect(sent).toMatch(/^[0-9A-F]{32}$/);
  const decipher = createDecipheriv('aes-128-ecb', mobile, null);
  expect(decipher.update(sent, 'hex', 'utf8') + decipher.final('utf8')).toBe('13800138000');
});

// Length counts in UTF-8 bytes: four ideographs take 12 and fit one block, six take 18 and need
// two. Exactly 16 bytes get no extra block.
test.each([
  ['abc123', 16],
  ['sixteen letters!', 16],
  ['seventeen letters', 32],
  ['密码密码', 16],
  ['密码密码密码', 32],
])('the password %s is filled up to %i bytes', (text, length) => {
  const sent = encryptPassword(text);
  expect(sent).not.toMatch(/[+/=]/);
  // With automatic padding off, the zero bytes stay visible for the comparison.
  const decipher = createDecipheriv('aes-128-cbc', password, passwordVector).setAutoPadding(false);
  const base64 = sent.replaceAll('__2B', '+').replaceAll('__2F', '/');
  const bytes = Buffer.concat([decipher.update(base64, 'base64'), decipher.final()]);
  expect(bytes.toString('utf8')).toBe(
    text.padEnd(text.length + length - Buffer.byteLength(text), '\0'),
  );
});

test('an empty password stays empty', () => {
  expect(encryptPassword('')).toBe('');
});

/** A password-like ciphertext of a text, spaced out until it carries one of the marks. */
function marked(text: string): string {
  let padded = text;
  // The reader tries the password form only if a mark is present. The added spaces change the
  // ciphertext and are trimmed again after deciphering.
  while (!/__2[BF]/.test(encryptPassword(padded))) padded += ' ';
  return encryptPassword(padded);
}

test.each([
  ['name', ' 张三 ', '张三'],
  ['name', encryptMpQivAes128EcbHex(' 李四 '), '李四'],
  ['name', marked('王小明'), '王小明'],
  ['name', encryptMpQivAes128EcbHex('Anna Lee'), 'Anna Lee'],
  ['idNumber', '11010119900307771x', '11010119900307771X'],
  ['idNumber', encryptMpQivAes128EcbHex('110101 19900307 771x'), '11010119900307771X'],
  ['idNumber', marked('110101900307771'), '110101900307771'],
  ['idNumber', 'unreadable', 'UNREADABLE'],
  ['name', '', ''],
] as const)('the recognized %s %s reads %s', (field, value, text) => {
  expect(decryptOcrIdFieldValue(value, field)).toBe(text);
});

test('what makes no sense deciphered stays as it came', () => {
  // A Latin name may have 29 characters at most, so 30 are refused.
  const tooLong = encryptMpQivAes128EcbHex('A'.repeat(30));
  // The ideographs alone would pass, but the control character makes the text unreadable.
  const control = encryptMpQivAes128EcbHex('张\u0001三');
  // Well-formed hex of one block, so it gets as far as deciphering.
  const otherKey = '00112233445566778899AABBCCDDEEFF';
  for (const value of [tooLong, control, otherKey]) {
    expect(decryptOcrIdFieldValue(value, 'name')).toBe(value);
  }
});
