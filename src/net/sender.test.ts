import { shopChanged } from '../session/appEvents';
import { markPrivacyConsentAgreedInMemory } from '../session/consent';
import { PATHS } from './paths';
import { apiPostJsonNoSign, send } from './sender';

const network = jest.spyOn(globalThis, 'fetch');
const url = 'http://localhost/order/cancel';
const unanswered = { success: false, kind: 'noAnswer', message: '网络异常，请重试' };

beforeEach(() => {
  markPrivacyConsentAgreedInMemory();
  network.mockReset();
});

test('what was begun in one shop is not sent once another is open', async () => {
  const request = send(async () => {
    shopChanged.emit();
    return { url };
  });
  expect(await request).toEqual(unanswered);
  expect(network).not.toHaveBeenCalled();
});

test('an answer for one shop counts for nothing in another', async () => {
  network.mockImplementation(async () => {
    shopChanged.emit();
    return new Response('{"code":0,"data":1}');
  });
  expect(await send(() => ({ url }))).toEqual(unanswered);
});

test.each([
  ['an order', PATHS.cancelOrder, 30],
  ['what a model works on', PATHS.idIdentify, 60],
])('nobody waits for ever: %s', async (_, path, seconds) => {
  jest.useFakeTimers({ now: 0 });
  network.mockImplementation(
    (_, init) =>
      new Promise((_resolve, reject) => {
        init?.signal?.addEventListener('abort', () => reject(new Error('Aborted')));
      }),
  );
  const answer = apiPostJsonNoSign('user_merchant', path, {});
  await jest.runAllTimersAsync();
  expect(await answer).toEqual(unanswered);
  expect(Date.now()).toBe(seconds * 1000);
  jest.useRealTimers();
});

test("the platform's own plain addresses become secure ones, and others stay", async () => {
  const sent = String.raw`{"flag":1,"data":["http:\/\/app.example.com\/a.png","http://elsewhere.example/b.png"]}`;
  network.mockResolvedValue(new Response(sent));
  expect(await send(() => ({ url }))).toEqual({
    success: true,
    data: ['https://app.example.com/a.png', 'http://elsewhere.example/b.png'],
  });
});
