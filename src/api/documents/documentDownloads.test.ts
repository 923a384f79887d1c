import { useSimulator } from '../../../test/simulator';
import {
  decodeSettleOpenWillFileName,
  downloadPdfAsBase64,
  downloadSettleOpenWillDocx,
} from './documentDownloads';

const simulator = useSimulator();
const answerWith = (body: string | Uint8Array, init?: ResponseInit) =>
  jest.spyOn(simulator, 'fetch').mockResolvedValueOnce(new Response(body as string, init));

test.each([
  ['%PDF-1.7', {}, { ok: true, base64: btoa('%PDF-1.7') }],
  ['<html>502</html>', {}, { ok: false, message: '不是有效的 PDF 文件' }],
  ['%PDF-1.7', { status: 404 }, { ok: false, message: '下载失败（HTTP 404）' }],
  ['%PD', {}, { ok: false, message: '文件无效或为空' }],
])('the answer %s %j is no PDF unless it is one', async (body, init, result) => {
  answerWith(body, init);
  expect(await downloadPdfAsBase64(' https://example.com/a.pdf ')).toEqual(result);
});

test('a download that never comes is given up', async () => {
  jest.useFakeTimers();
  jest.spyOn(simulator, 'fetch').mockReturnValueOnce(new Promise(() => {}));
  const file = downloadPdfAsBase64('https://example.com/a.pdf');
  await jest.advanceTimersByTimeAsync(120_000);
  jest.useRealTimers();
  expect(await file).toEqual({ ok: false, message: '网络异常，请重试' });
});

test.each([
  ['{"msg":"商户不存在"}', { status: 500 }, { ok: false, message: '商户不存在' }],
  ['{oops', {}, { ok: false, message: '下载失败' }],
  [
    new Uint8Array([0xd0, 0xcf, 1, 2]),
    {},
    {
      ok: true,
      mime: 'application/msword',
      fileName: expect.stringMatching(/^开户意愿确认函_7_\d{14}\.docx$/),
    },
  ],
])('the letter comes as a Word file or with the reason why not', async (body, init, result) => {
  answerWith(body, init);
  expect(await downloadSettleOpenWillDocx(7)).toMatchObject(result);
});

test.each([
  [`attachment; filename*=UTF-8''${encodeURIComponent('确认函/7.docx')}`, '确认函_7.docx'],
  [`attachment; filename="${Buffer.from('确认函.docx').toString('latin1')}"`, '确认函.docx'],
  ['attachment; filename="letter.docx"', ''],
  [null, ''],
])('the file name in %s is %s', (header, name) => {
  expect(decodeSettleOpenWillFileName(header)).toBe(name);
});
