import { formEncode, percentEncode } from './percentEncode';

test.each([
  ['面 😀', '%E9%9D%A2%20%F0%9F%98%80'],
  ["az-_.*!'()~+", 'az-_.*%21%27%28%29%7E%2B'],
  ['half \uD83D of \uDE00', 'half%20%EF%BF%BD%20of%20%EF%BF%BD'],
])('%s in a query', (text, encoded) => {
  expect(percentEncode(text)).toBe(encoded);
});

test('a form has "+" for a blank and leaves out what is missing', () => {
  expect(formEncode({ 'a b': ' +', zero: 0, gone: null, absent: undefined })).toBe(
    'a+b=+%2B&zero=0',
  );
});
