import { openAddress } from '../../platform/links';
import {
  answerInAppWebMessage,
  formatTelDisplayNumber,
  resolveInAppWebNavigation,
} from './webPageNavigation';
import { IN_APP_WEBVIEW_CLICK_BRIDGE_JS } from './webPageScripts';

jest.mock('../../platform/links', () => ({ openAddress: jest.fn(() => Promise.resolve()) }));

const opened = () => jest.mocked(openAddress).mock.calls.map(([url]) => url);

beforeEach(() => {
  jest.mocked(openAddress).mockClear();
});

test.each([
  { url: 'https://h5.example.com/a.html', decision: { action: 'allow' } },
  { url: ' TEL:4001234567 ', decision: { action: 'block', telUrl: 'TEL:4001234567' } },
  { url: 'https://h5.example.com/a.M3U8?t=1', decision: { action: 'block' }, opens: true },
  { url: 'intent://h5.example.com/a.mp4', decision: { action: 'allow' } },
  { url: 'https://h5.example.com/a.mp4.html', decision: { action: 'allow' } },
])('a page that goes to $url', ({ url, decision, opens }) => {
  expect(resolveInAppWebNavigation(url)).toEqual(decision);
  expect(opened()).toEqual(opens ? [url] : []);
});

test.each([
  { message: { type: 'tel', url: 'tel:10086' }, opens: 'tel:10086' },
  {
    message: { type: 'media', url: 'http://h5.example.com/a.mov#t' },
    opens: 'http://h5.example.com/a.mov#t',
  },
  { message: { type: 'media', url: 'weixin://pay?to=a.mp4' } },
  { message: { type: 'media', url: 'https://h5.example.com/steal' } },
  { message: { type: 'tel', url: 'https://h5.example.com' } },
  { message: null },
])('a page that posts $message when it was pressed', ({ message, opens }) => {
  answerInAppWebMessage(JSON.stringify(message), () => false);
  expect(opened()).toEqual([]);
  answerInAppWebMessage(JSON.stringify(message), () => true);
  expect(opened()).toEqual(opens ? [opens] : []);
});

test('a message that is no JSON is ignored', () => {
  answerInAppWebMessage('tel:10086', () => true);
  expect(opened()).toEqual([]);
});

test('the click bridge posts the full address of a relative video link, and keeps the page', () => {
  const postMessage = jest.fn();
  let onClick = (_event: unknown) => {};
  const document = {
    addEventListener(_name: string, listener: typeof onClick) {
      onClick = listener;
    },
  };
  new Function('window', 'document', IN_APP_WEBVIEW_CLICK_BRIDGE_JS)(
    { ReactNativeWebView: { postMessage } },
    document,
  );
  const link = {
    tagName: 'A',
    getAttribute: () => '../video/open.MP4?hd',
    href: 'https://h5.example.com/video/open.MP4?hd',
    parentNode: document,
  };
  const event = {
    target: { tagName: 'IMG', parentNode: link },
    preventDefault: jest.fn(),
    stopPropagation: jest.fn(),
  };
  onClick(event);
  expect(JSON.parse(postMessage.mock.calls[0][0])).toEqual({ type: 'media', url: link.href });
  expect(event.preventDefault).toHaveBeenCalled();
});

test.each([
  ['tel:4001234567', '400 123 4567'],
  [' 13800138000 ', '138 0013 8000'],
  ['tel: 0571-88886666', '057 18888 6666'],
  ['tel:10086', '10086'],
])('%s reads %s', (number, shown) => {
  expect(formatTelDisplayNumber(number)).toBe(shown);
});
