import { failure, noAnswer } from '../net/answer';
import { backToLogin, ordersChanged, shopChanged } from '../session/appEvents';
import { clearAuth } from '../session/session';
import { act } from './act';
import { registerAlertPresenter } from './dialogs';
import { secondTap } from './layers/lastTaps';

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
  ['lost, and harmless to send again', noAnswer('网络异常，请重试'), '提示: 网络异常，请重试'],
])('what was asked for is always answered: %s', async (_, answer, text) => {
  expect(await cancelWith(async () => answer)).toBe(answer.success);
  expect(told).toEqual([text]);
});

test('what lacks something is not sent, and the merchant reads what it lacks', async () => {
  const send = jest.fn();
  expect(await act({ on: 'form', fault: '请输入分类名称', send, refused: '保存失败' })).toBe(false);
  expect(told).toEqual(['提示: 请输入分类名称']);
  expect(send).not.toHaveBeenCalled();
});

test('a second press sends nothing, and the next one after the answer does', async () => {
  const send = jest.fn(async () => ({ success: true as const }));
  await Promise.all([cancelWith(send), cancelWith(send)]);
  expect(send).toHaveBeenCalledTimes(1);
  await cancelWith(send);
  expect(send).toHaveBeenCalledTimes(2);
});

test('a press that has to wait for an earlier one hears why', async () => {
  const clock = jest.spyOn(Date, 'now');
  const later = Date.now() + 3000;
  await cancelWith(async () => {
    clock.mockReturnValue(later);
    expect(await cancelWith(async () => ({ success: true }))).toBe(false);
    return { success: true };
  });
  clock.mockRestore();
  expect(told).toEqual(['提示: 上次提交还在处理，请稍候', '提示: 取消订单成功']);
});

test('a second tap does not undo the first where the button has turned', async () => {
  const send = jest.fn(async () => ({ success: true as const }));
  const takeOffShelf = () => act({ on: 'dish 7', turnsButton: true, send, refused: '操作失败' });
  expect(await takeOffShelf()).toBe(true);
  expect(await takeOffShelf()).toBe(false);
  await secondTap();
  expect(await takeOffShelf()).toBe(true);
});

test('what was pressed in one shop lets nobody press twice in another', async () => {
  const send = async () => ({ success: true as const });
  await act({ on: 'shop open', turnsButton: true, send, refused: '切换失败' });
  shopChanged.emit();
  void act({ on: 'shop open', send: () => new Promise(() => {}), refused: '切换失败' });
  await secondTap();
  expect(await act({ on: 'shop open', send, refused: '切换失败' })).toBe(false);
  shopChanged.emit();
});

test('a fault of the app is told as a refusal, and one may press again', async () => {
  const report = jest.spyOn(console, 'error').mockImplementation();
  expect(await cancelWith(() => Promise.reject(new Error('no such field')))).toBe(false);
  expect(await cancelWith(async () => ({ success: true }))).toBe(true);
  expect(told).toEqual(['提示: 取消失败', '提示: 取消订单成功']);
  report.mockRestore();
});

test('an answer about another order than the one pressed last says so', async () => {
  const cancel = (order: string) =>
    act({
      on: order,
      send: async () => failure('已出餐'),
      refused: '取消失败',
      about: order,
    });
  await Promise.all([cancel('#7'), cancel('#8')]);
  expect(told).toEqual(['#7: 已出餐', '提示: 已出餐']);
});

test('an answer counts whatever orders came in meanwhile', async () => {
  await cancelWith(async () => {
    ordersChanged.emit();
    return { success: true };
  });
  expect(told).toHaveLength(1);
});

test.each([
  ['in another shop', shopChanged.emit],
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

describe('an answer that is lost', () => {
  const lose = jest.fn(async () => noAnswer('网络异常，请重试'));
  const look = jest.fn<Promise<boolean | undefined | { data: string }>, []>();
  const onDone = jest.fn();
  const save = (wanted = '', wasMade = look) =>
    act({
      on: 'draft',
      wanted,
      send: lose,
      wasMade,
      done: '保存成功',
      refused: '保存失败',
      onDone,
    });

  beforeEach(() => {
    jest.resetAllMocks();
    lose.mockResolvedValue(noAnswer('网络异常，请重试'));
    look.mockResolvedValue(false);
    shopChanged.emit();
  });

  test('is made up for by a look: what was done is told as done', async () => {
    look.mockResolvedValue({ data: '17' });
    expect(await save()).toBe(true);
    expect(onDone).toHaveBeenCalledWith('17');
    expect(told).toEqual(['提示: 保存成功']);
  });

  test('leaves it unsure what was not found, and the next press looks before it sends', async () => {
    expect(await save()).toBe(false);
    expect(told).toEqual([expect.stringContaining('暂时无法确认是否成功')]);

    look.mockResolvedValueOnce(undefined);
    expect(await save()).toBe(false);
    look.mockResolvedValueOnce(true);
    expect(await save()).toBe(true);
    expect(lose).toHaveBeenCalledTimes(1);
    expect(look).toHaveBeenCalledTimes(3);
    // The form may have been changed since.
    expect(told.at(-1)).toBe('提示: 上次已保存成功；如之后改过内容，请核对');

    // That settles it: one may do it again.
    await save();
    expect(lose).toHaveBeenCalledTimes(2);
  });

  test('is looked for once more after a press that was refused', async () => {
    await save();
    lose.mockResolvedValueOnce(failure('系统繁忙'));
    await save();
    look.mockResolvedValueOnce(true);
    expect(await save()).toBe(true);
    expect(lose).toHaveBeenCalledTimes(2);
  });

  test('is looked for by the first press, which knows what was there before any was sent', async () => {
    const lookAgain = jest.fn(async () => true);
    await save();
    look.mockResolvedValueOnce(true);
    await save('', lookAgain);
    expect(lose).toHaveBeenCalledTimes(1);
    expect(lookAgain).not.toHaveBeenCalled();
  });

  test('is looked for by the press that sent it, too: the form may have been changed since', async () => {
    const lookForChanged = jest.fn(async () => true);
    await save();
    expect(await save('', lookForChanged)).toBe(true);
    expect(lose).toHaveBeenCalledTimes(2);
    expect(lookForChanged).toHaveBeenCalledTimes(1);
  });

  test('is not sent again while nobody can look', async () => {
    const report = jest.spyOn(console, 'error').mockImplementation();
    look.mockRejectedValue(new Error('no such field'));
    expect([await save(), await save()]).toEqual([false, false]);
    expect(lose).toHaveBeenCalledTimes(1);
    report.mockRestore();
  });

  test('is not looked for in another shop', async () => {
    lose.mockImplementationOnce(async () => {
      shopChanged.emit();
      return noAnswer('网络异常，请重试');
    });
    await save();
    expect(look).not.toHaveBeenCalled();
  });

  test('holds up nobody in a shop that was entered while it was looked for', async () => {
    look.mockImplementationOnce(async () => {
      shopChanged.emit();
      return false;
    });
    await save();
    await save();
    expect(lose).toHaveBeenCalledTimes(2);
  });

  test.each([
    ['what else the form saves', () => {}, 'other'],
    ['another shop', shopChanged.emit, ''],
  ])('says nothing about %s', async (_, goOn, wanted) => {
    await save();
    goOn();
    look.mockResolvedValueOnce(true);
    await save(wanted);
    expect(lose).toHaveBeenCalledTimes(2);
  });

  test('says nothing about another change of the same thing', async () => {
    const put = (wanted: string) =>
      act({ on: 'A7', wanted, send: lose, wasDone: look, refused: '操作失败' });
    await put('taken');
    look.mockResolvedValueOnce(true);
    await put('deleted');
    expect(lose).toHaveBeenCalledTimes(2);
    // The list lags: it still tells what the first press has made.
    look.mockResolvedValueOnce(true);
    await put('taken');
    expect(lose).toHaveBeenCalledTimes(3);
  });

  test('is saved over where that is possible, with what the form holds by then', async () => {
    const takeOver = jest.fn();
    const make = () =>
      act({ on: 'draft', send: lose, wasMade: look, takeOver, refused: '保存失败' });
    await make();
    look.mockResolvedValueOnce({ data: '17' });
    await make();
    expect(takeOver).toHaveBeenCalledWith('17');
    expect(lose).toHaveBeenCalledTimes(2);
    // It stands there in any case, and tells nothing of the second answer.
    expect(look).toHaveBeenCalledTimes(2);
  });
});

test('a login that expires during a save leads to the login', async () => {
  const toLogin = jest.fn();
  const stop = backToLogin.listen(toLogin);
  registerAlertPresenter(({ buttons }) => void buttons.at(-1)?.onPress?.(''));
  await cancelWith(async () => failure('登录已失效'));
  expect(toLogin).toHaveBeenCalledTimes(1);
  stop();
});
