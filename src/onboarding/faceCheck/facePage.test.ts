import { createFacePage } from './facePage';

const PAGE = 'https://faceid.example.com/check';
const CALLBACK = 'https://shop.example/pub/commercial/faceidCallback';

function opened(h5Url = PAGE) {
  const onDone = jest.fn();
  const page = createFacePage({ h5Url, callbackUrl: CALLBACK, onDone });
  const stop = page.start();
  return { ...page, stop, onDone, error: () => page.store.getState().error };
}

beforeEach(() => {
  jest.useFakeTimers();
});

test('a page that never loads is given up, one that loads late is not', () => {
  const silent = opened();
  const late = opened();
  jest.advanceTimersByTime(20_000);
  late.see(PAGE);
  jest.advanceTimersByTime(5_000);
  expect([silent.error(), late.error()]).toEqual(['核验页加载超时，请检查网络后重试', '']);
});

test('of the addresses at which a page seems to end, the last one counts, once', () => {
  const { see, receive, onDone } = opened();
  see('https://page.example/result?code=0');
  jest.advanceTimersByTime(300);
  receive(JSON.stringify({ type: 'faceid_location', url: `${CALLBACK}?code=0` }));
  see(`${CALLBACK}?code=0`);
  jest.runAllTimers();
  expect(onDone.mock.calls).toEqual([[`${CALLBACK}?code=0`]]);
});

test('what else a page posts, and where else it goes, is its own business', () => {
  const { receive, mayOpen, onDone } = opened();
  receive('hello');
  receive('{"type":"other","url":"https://shop.example/?code=0"}');
  expect(mayOpen('https://page.example/next')).toBe(true);
  jest.runAllTimers();
  expect(onDone).not.toHaveBeenCalled();
});

test.each([
  [{ code: -2, description: 'net::ERR_FAILED' }, '核验页加载失败：net::ERR_FAILED'],
  [{ code: -2, description: ' ' }, '核验页加载失败（错误码 -2）'],
  [
    { code: -1, description: 'net::ERR_CLEARTEXT_NOT_PERMITTED' },
    '核验页无法加载（网络安全策略限制）。请切换网络后重试。',
  ],
])('the failure %j reads %s', (failure, text) => {
  const { fail, error } = opened();
  fail(failure);
  expect(error()).toBe(text);
});

test('a callback that the page cannot load itself is the end all the same', () => {
  const { fail, onDone, error } = opened();
  fail({ code: -1, description: 'net::ERR_CLEARTEXT_NOT_PERMITTED', url: `${CALLBACK}?code=0` });
  expect(onDone).toHaveBeenCalledWith(`${CALLBACK}?code=0`);
  expect(error()).toBe('');
});

test('a callback is no page to begin with', () => {
  expect(opened(CALLBACK).error()).toBe('核身入口地址有误（误用了回调地址），请关闭后重试');
});
