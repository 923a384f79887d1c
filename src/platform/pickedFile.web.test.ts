// Read past the compiler, which checks the tests without the browser's types.
const { filePart, registerPickedFile }: typeof import('./pickedFile') =
  jest.requireActual('./pickedFile.web');

test('a picked file is found again by an address like those of the phone', async () => {
  const uri = registerPickedFile(new File(['first'], '门头 1.png'));
  expect(uri).toMatch(/^file:\/\/\S+$/);
  expect(registerPickedFile(new File(['second'], '门头 1.png'))).not.toBe(uri);

  const part = filePart(uri, 'abc.png', 'application/octet-stream');
  expect(part).toMatchObject({ name: 'abc.png', type: 'application/octet-stream' });
  expect(await part.text()).toBe('first');
  expect(() => filePart('file:///gone.png', 'abc.png', '')).toThrow('图片已失效，请重新选择');
});
