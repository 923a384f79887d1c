import { logInAs, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import * as links from '../../platform/links';
import { shopChanged } from '../../session/appEvents';
import { registerInAppWebViewPresenter } from '../../ui/webPages/webPages';
import { openMessageCenter } from './messageCenter';
import { createMessageCenter } from './messageCenterModel';

useSimulator();
const tips = useTips();
const openPage = jest.fn();

/** The app's links lead to messages, or elsewhere. */
const center = createMessageCenter((url) => {
  if (url === 'qivmerchant://chat') openMessageCenter({ initialTab: 'chat' });
  return url.startsWith('qivmerchant://');
});
const state = () => center.store.getState();

beforeAll(() => {
  registerInAppWebViewPresenter(openPage);
  center.start();
});
beforeEach(async () => {
  openPage.mockClear();
  await logInAs('13800138000');
  openMessageCenter();
});

test.each([
  [{}, 'notice'],
  [{ initialTab: 'chat' as const }, 'chat'],
  [{ initialTab: 'notice' as const, orderId: ' 27 ' }, 'chat'],
  [{ orderId: ' ' }, 'notice'],
])('%j opens the tab "%s"', (options, tab) => {
  openMessageCenter(options);
  expect(state()).toMatchObject({ isOpen: true, tab });
});

test('back closes the notice first, and then the messages', () => {
  center.openNotice({
    category: 1,
    category_name: '',
    title: '',
    summary: '',
    is_read: 0,
    publish_time: 0,
  });
  center.back();
  expect(center.pages.store.getState()).toEqual([]);
  expect(state().isOpen).toBe(true);
  center.back();
  expect(state().isOpen).toBe(false);
});

test.each([
  ['qivmerchant://mine/printer', false],
  ['qivmerchant://chat', true],
  ['https://h5.example.com/', true],
])('the link %s leaves the messages open: %s', (url, isOpen) => {
  center.follow(url);
  expect(state().isOpen).toBe(isOpen);
  expect(openPage).toHaveBeenCalledTimes(url.startsWith('https') ? 1 : 0);
});

test('a link that nothing opens says so', async () => {
  jest.spyOn(links, 'openAddress').mockRejectedValueOnce(new Error());
  center.follow('unknown://x');
  await new Promise((resolve) => setTimeout(resolve, 0));
  expect(tips()).toEqual(['无法打开链接']);
});

test('another shop begins with all of its messages, and none of the last one', async () => {
  center.notices.select(4);
  await center.notices.load();
  shopChanged.emit();
  expect(center.notices.store.getState().category).toBeUndefined();
  expect(state().isOpen).toBe(false);
  expect(center.notices.rows.store.getState().items).toEqual([]);
});
