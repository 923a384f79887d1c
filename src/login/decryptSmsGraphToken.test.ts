import { constants, privateEncrypt } from 'node:crypto';
import { GRAPH_TOKEN_PRIVATE_KEY } from '../../simulator/accounts/graphTokenKey';
import { createSlideCaptchas } from '../../simulator/accounts/slideCaptcha';
import { decryptSmsGraphToken } from './decryptSmsGraphToken';

/** Seals a block that ends with these bytes and is filled up in front. */
function seal(end: Buffer, filler: number): string {
  const block = Buffer.concat([Buffer.alloc(128 - end.length, filler), end]);
  const key = { key: GRAPH_TOKEN_PRIVATE_KEY, padding: constants.RSA_NO_PADDING };
  return privateEncrypt(key, block).toString('base64');
}

test('opens what the platform sealed', () => {
  const captchas = createSlideCaptchas();
  const sealed = captchas.ask();
  expect(captchas.check(decryptSmsGraphToken(` ${sealed}\n`))).toBeUndefined();
});

test.each([
  ['up to the end of the block', seal(Buffer.from('\0令牌-7'), 1), '令牌-7'],
  ['nothing between two zeros', seal(Buffer.from('abc'), 0), ''],
  ['no zero at all', seal(Buffer.from('abc'), 1), undefined],
  ['bytes that are no text', seal(Buffer.from([0, 0xff, 0xfe]), 1), undefined],
  ['a blank', '  ', undefined],
  ['no Base64', '%%%', undefined],
])('%s', (_, sealed, token) => {
  expect(decryptSmsGraphToken(sealed)).toBe(token);
});
