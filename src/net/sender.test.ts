import { shopChanged } from '../session/appEvents';
import { markPrivacyConsentAgreedInMemory } from '../session/consent';
import { send } from './sender';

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

test('nobody waits for ever', async () => {
  network.mockImplementation(
    (_, init) =>
      new Promise((_resolve, reject) => {
        init?.signal?.addEventListener('abort', () => reject(new Error('Aborted')));
      }),
  );
  expect(await send(() => ({ url, limitMs: 10 }))).toEqual(unanswered);
});

test("the platform's own plain addresses become secure ones, and others stay", async () => {
  const sent = String.raw`{"flag":1,"data":["http:\/\/app.example.com\/a.png","http://elsewhere.example/b.png"]}`;
  network.mockResolvedValue(new Response(sent));
  expect(await send(() => ({ url }))).toEqual({
    success: true,
    data: ['https://app.example.com/a.png', 'http://elsewhere.example/b.png'],
  });
});
