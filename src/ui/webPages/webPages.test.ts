import { openAddress } from '../../platform/links';
import {
  openPrivacyPolicy,
  openUrlSafe,
  openUrlSafeWithTitle,
  presentInAppWebViewPdf,
  registerInAppWebViewPresenter,
} from './webPages';

jest.mock('../../platform/links', () => ({ openAddress: jest.fn(() => Promise.resolve()) }));

const openOutside = jest.mocked(openAddress);

beforeEach(() => {
  openOutside.mockClear();
});

test.each([
  { url: ' https://h5.example.com/a ', inApp: 'https://h5.example.com/a' },
  { url: 'HTTPS://h5.example.com/a', inApp: 'HTTPS://h5.example.com/a' },
  { url: '//h5.example.com/a', inApp: 'https://h5.example.com/a' },
  { url: 'tel:4001234567', outside: 'tel:4001234567' },
  { url: 'weixin://pay', outside: 'weixin://pay' },
  { url: 'h5.example.com/a', outside: 'h5.example.com/a' },
  { url: 'http:h5.example.com', outside: 'http:h5.example.com' },
])('$url opens in the app ($inApp) or outside ($outside)', ({ url, inApp, outside }) => {
  const present = jest.fn();
  const unregister = registerInAppWebViewPresenter(present);
  openUrlSafeWithTitle(url, ' 帮助 ');
  unregister();
  expect(present.mock.calls).toEqual(inApp ? [[{ url: inApp, title: '帮助' }]] : []);
  expect(openOutside.mock.calls).toEqual(outside ? [[outside]] : []);
});

test('without a web page in the app the system takes the address, and its failure is told', async () => {
  const onFail = jest.fn();
  openOutside.mockRejectedValueOnce(new Error('no browser'));
  openUrlSafe('https://h5.example.com', onFail);
  await Promise.resolve();
  await Promise.resolve();
  expect(openOutside).toHaveBeenCalledWith('https://h5.example.com');
  expect(onFail).toHaveBeenCalledTimes(1);

  openUrlSafe('  ', onFail);
  openPrivacyPolicy(onFail);
  expect(openOutside).toHaveBeenCalledTimes(1);
  expect(onFail).toHaveBeenCalledTimes(3);
});

test('a PDF without the address it came from is not shown', () => {
  const present = jest.fn();
  const unregister = registerInAppWebViewPresenter(present);
  expect(presentInAppWebViewPdf({ pdfBase64: 'JVBERi0=', pdfRemoteUrl: ' ' })).toBe(false);
  unregister();
  expect(present).not.toHaveBeenCalled();
});
