import { failure } from '../net/answer';
import { emitAccountOrShopChanged, emitLatestTwoDaysRefresh } from '../session/appEvents';
import { clearAuth } from '../session/session';
import { act } from './act';
import { registerAlertPresenter } from './dialogs';
import { secondTap } from './layers/tapGuard';

let told: string[];
let stopListening: () => void;

beforeEach(() => {
  told = [];
  stopListening = registerAlertPresenter(({ title, message }) => told.push(`${title}: ${message}`));
});

afterEach(() => stopListening());

const cancelWith = (answer: Parameters<typeof act>[0]['send']) =>
  act({ on: 'order 7', send: answer, done: '取消订单成功', refused: '取消失败' });

test.each([
  ['done', { success: true as const }, '提示: 取消订单成功'],
  ['refused for a reason', failure('该订单已出餐'), '提示: 该订单已出餐'],
  ['refused for the login', failure('登录已失效，请重新登录'), '取消失败: 登录已失效，请重新登录'],
  ['refused without a word', failure(''), '提示: 取消失败'],
])('what was asked for is always answered: %s', async (_, answer, text) => {
  expect(await cancelWith(async () => answer)).toBe(answer.success);
  expect(told).toEqual([text]);
});

test('a second press sends nothing, and the next one after the answer does', async () => {
  const send = jest.fn(async () => ({ success: true as const }));
  await Promise.all([cancelWith(send), cancelWith(send)]);
  expect(send).toHaveBeenCalledTimes(1);
  await cancelWith(send);
  expect(send).toHaveBeenCalledTimes(2);
});

test('a second tap does not undo the first where the button has turned', async () => {
  const send = jest.fn(async () => ({ success: true as const }));
  const takeOffShelf = () => act({ on: 'dish 7', turnsButton: true, send, refused: '操作失败' });
  expect(await takeOffShelf()).toBe(true);
  expect(await takeOffShelf()).toBe(false);
  await secondTap();
  expect(await takeOffShelf()).toBe(true);
});

test('an answer counts whatever orders came in meanwhile', async () => {
  await cancelWith(async () => {
    emitLatestTwoDaysRefresh();
    return { success: true };
  });
  expect(told).toHaveLength(1);
});

test.each([
  ['in another shop', emitAccountOrShopChanged],
  ['after a logout', () => void clearAuth()],
])('%s an answer is told to nobody', async (_, goOn) => {
  const wasDone = await cancelWith(async () => {
    goOn();
    // What the earlier shop still waits for holds up nobody here.
    expect(await cancelWith(async () => ({ success: true }))).toBe(true);
    return { success: true };
  });
  expect(wasDone).toBe(false);
  expect(told).toHaveLength(1);
});
