import type { PageResult } from '../api/outcome';
import { failure, noAnswer } from '../net/answer';
import { shopChanged } from '../session/appEvents';
import { noteTouch } from './atWork';
import { createRows, createRowsFrom } from './rows';

type Answer = PageResult<number>;

/** A list of numbers whose pages are answered by hand. */
function listWith(pageSize = 2, isShared = false) {
  const asked: { pageNo: number; answer: (answer: Answer) => Promise<void> }[] = [];
  const rows = createRows<number, number>({
    pageSize,
    isShared,
    fetch: ({ pageNo }) =>
      new Promise((resolve) => {
        asked.push({
          pageNo,
          async answer(answer) {
            resolve(answer);
            await new Promise(process.nextTick);
          },
        });
      }),
    toRow: (number) => number,
    // What follows the point is what the row says, not which one it is.
    keyOf: (number) => String(Math.trunc(number)),
    belongs: (number) => number >= 0,
  });
  const last = () => asked[asked.length - 1] as (typeof asked)[0];
  const found = (data: number[], total?: number): Answer => ({ success: true, data, total });
  return { rows, asked, last, found, shown: () => rows.store.getState().items };
}

test('rows stay while the list loads anew, and an older page never lands in the newer list', async () => {
  const { rows, last, found, shown } = listWith();
  void rows.loadFromTop();
  await last().answer(found([1, 2]));
  void rows.loadMore();
  const late = last();
  void rows.loadFromTop();
  expect(shown()).toEqual([1, 2]);
  await last().answer(found([9, 1]));
  await late.answer(found([3, 4]));
  expect(shown()).toEqual([9, 1]);
});

test('a failed page is asked for again, and its rows stay', async () => {
  const { rows, asked, last, found, shown } = listWith();
  void rows.loadFromTop();
  await last().answer(found([1, 2], 3));
  void rows.loadMore();
  await last().answer(failure('网络异常，请重试'));
  expect(rows.store.getState()).toMatchObject({
    failed: 'more',
    failure: { message: '网络异常，请重试' },
  });
  void rows.loadMore();
  expect(asked).toHaveLength(2);
  void rows.retry();
  expect(last().pageNo).toBe(2);
  await last().answer(found([3], 3));
  expect(shown()).toEqual([1, 2, 3]);
  expect(rows.store.getState()).toEqual({ items: [1, 2, 3], total: 3, hasMore: false });
});

test('no row is skipped after some have gone, and none comes twice when new ones came', async () => {
  const { rows, last, found, shown } = listWith();
  void rows.loadFromTop();
  await last().answer(found([1, 2]));
  rows.remove('1');
  void rows.loadMore();
  expect(last().pageNo).toBe(1);
  await last().answer(found([2, 3]));
  void rows.loadMore();
  await last().answer(found([2, 3]));
  await last().answer(found([4]));
  expect(shown()).toEqual([2, 3, 4]);
});

test('of a shared list the rows in sight are read again, and the others once somebody scrolls there', async () => {
  const { rows, asked, last, found, shown } = listWith(12, true);
  const numbers = (from: number, part = 0) =>
    Array.from({ length: 12 }, (_, index) => from + index + part);
  void rows.loadFromTop();
  await last().answer(found(numbers(1), 24));
  void rows.loadMore();
  await last().answer(found(numbers(13), 24));

  void rows.reload();
  await last().answer(found(numbers(1, 0.5), 24));
  expect(shown()).toEqual([...numbers(1, 0.5), ...numbers(13)]);
  expect(asked).toHaveLength(3);
  // Who scrolls on waits for more, not for what lies above.
  void rows.loadMore();
  rows.noteInSight(16);
  expect(asked).toHaveLength(4);
  await last().answer(found([], 24));

  void rows.reload();
  await last().answer(found(numbers(1, 0.5), 24));
  rows.noteInSight(16);
  await last().answer(found(numbers(1, 0.5), 24));
  await last().answer(found(numbers(13, 0.5), 24));
  expect(shown()).toEqual([...numbers(1, 0.5), ...numbers(13, 0.5)]);
});

test('who pulls a shared list down sees what is new, although they have just touched it', async () => {
  const { rows, last, found } = listWith(2, true);
  const drawn = () => rows.store.still.getState().rows;
  void rows.loadFromTop();
  await last().answer(found([1]));
  noteTouch();
  void rows.loadFromTop();
  await last().answer(found([2, 1]));
  expect(drawn()).toEqual([2, 1]);

  // So does who tries again.
  void rows.loadFromTop();
  await last().answer(failure('系统繁忙'));
  noteTouch();
  void rows.retry();
  await last().answer(found([3, 2, 1]));
  expect(drawn()).toEqual([3, 2, 1]);

  // What they are done with leaves at once, whether it was removed or changed.
  noteTouch();
  rows.remove('2');
  expect(drawn()).toEqual([3, 1]);
  rows.change('1', () => -1);
  expect(drawn()).toEqual([3]);
});

test('a changed row may have left the list of the service: none behind it is skipped', async () => {
  const { rows, last, found } = listWith();
  void rows.loadFromTop();
  await last().answer(found([1, 2]));
  rows.change('1', () => 1.5);
  void rows.loadMore();
  expect(last().pageNo).toBe(1);
});

test('what is asked for after a load was overtaken is loaded, too', async () => {
  const { rows, asked } = listWith();
  void rows.loadFromTop();
  await asked[0]?.answer({ success: true, data: [1] });
  void rows.reload();
  void rows.reload();
  void rows.loadFromTop();
  await asked[1]?.answer({ success: true, data: [1] });
  expect(asked).toHaveLength(3);
  void rows.reload();
  expect(asked).toHaveLength(4);
});

test('a fault of the app ends the load, and one may try again', async () => {
  const report = jest.spyOn(console, 'error').mockImplementation();
  const rows = createRows<number, number>({
    fetch: async () => ({ success: true, data: [1] }),
    toRow: () => {
      throw new Error('no such field');
    },
    keyOf: String,
    failed: '评价加载失败',
  });
  await rows.loadFromTop();
  expect(rows.store.getState()).toMatchObject({
    failed: 'top',
    failure: { message: '评价加载失败' },
  });
  report.mockRestore();
});

test('a service that repeats its pages is not asked without end', async () => {
  const { rows, asked, last, found } = listWith();
  void rows.loadFromTop();
  for (let page = 0; page < 3; page += 1) {
    await last().answer(found([1, 2]));
    void rows.loadMore();
  }
  expect(asked).toHaveLength(3);
  expect(rows.store.getState().hasMore).toBe(false);
});

test('rows under the finger stay while all that are shown are read anew', async () => {
  const { rows, asked, last, found, shown } = listWith();
  void rows.loadFromTop();
  await last().answer(found([1, 2]));
  void rows.loadMore();
  await last().answer(found([3, 4]));

  void rows.reload();
  void rows.reload();
  // Whatever is new comes into sight at once, above what one works on.
  await last().answer(found([9, 1]));
  expect(shown()).toEqual([9, 1, 2, 3, 4]);
  rows.change('2', () => 2.5);
  await last().answer(found([2, 3]));
  await last().answer(found([4, 5]));
  expect(shown()).toEqual([9, 1, 2.5, 3, 4, 5]);

  // What was asked for meanwhile runs once more. Now a row goes while its page is on its way.
  expect(asked).toHaveLength(6);
  await last().answer(found([9, 1]));
  rows.remove('1');
  for (const page of [[3, 4], [9, 2], [3, 4], [5]]) await last().answer(found(page));
  expect([...shown()].sort()).toEqual([2, 3, 4, 5, 9]);
});

describe('on a bad line', () => {
  const lost = noAnswer('网络异常，请重试');

  async function fourRows() {
    const list = listWith();
    void list.rows.loadFromTop();
    await list.last().answer(list.found([1, 2]));
    void list.rows.loadMore();
    await list.last().answer(list.found([3, 4]));
    return list;
  }

  test('a lost page is asked for once more, and does not take the others with it', async () => {
    const { rows, asked, last, found, shown } = await fourRows();
    void rows.reload();
    await last().answer(found([9, 1]));
    await last().answer(lost);
    await last().answer(found([2.5, 3]));
    await last().answer(lost);
    await last().answer(lost);
    expect(shown()).toEqual([9, 1, 2.5, 3, 4]);
    expect(rows.store.getState().failed).toBeUndefined();
    expect(asked.map(({ pageNo }) => pageNo).slice(2)).toEqual([1, 2, 2, 3, 3]);
  });

  test('rows that came before the lost answer stay', async () => {
    const parts = [
      { rows: [1, 2], hasMore: false },
      { rows: [9], hasMore: true, failure: lost },
      { rows: [1, 2], hasMore: false },
    ];
    const rows = createRowsFrom<number>({
      startOver: () => ({ next: async () => parts.shift() ?? { rows: [], hasMore: false } }),
      keyOf: String,
    });
    await rows.loadFromTop();
    await rows.reload();
    expect(rows.store.getState().items).toEqual([9, 1, 2]);
  });

  test('a load that hangs is overtaken by the next one', async () => {
    const { rows, last, found, shown } = await fourRows();
    void rows.reload();
    const hanging = last();
    const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 6000);
    void rows.loadMore();
    expect(last().pageNo).toBe(3);
    clock.mockReturnValue(Date.now() + 6000);
    void rows.reload();
    for (const page of [[9, 1], [2, 3], [4]]) await last().answer(found(page));
    clock.mockRestore();
    await hanging.answer(found([1, 2]));
    expect(shown()).toEqual([9, 1, 2, 3, 4]);
  });
});

test('a list is read on past rows that are gone here and still listed', async () => {
  const { rows, last, found, shown } = listWith();
  void rows.loadFromTop();
  await last().answer(found([1, 2]));
  void rows.loadMore();
  await last().answer(found([3, 4]));
  void rows.reload();
  rows.remove('1');
  rows.remove('2');
  for (const page of [[1, 2], [3, 4], [5]]) await last().answer(found(page));
  expect(shown()).toEqual([3, 4, 5]);
  expect(rows.store.getState().loading).toBeUndefined();
});

test('a long list that has become short keeps nothing of what is gone', async () => {
  const { rows, last, found, shown } = listWith(100);
  const hundred = (from: number) => Array.from({ length: 100 }, (_, index) => from + index);
  void rows.loadFromTop();
  for (const page of [0, 1, 2]) {
    await last().answer(found(hundred(100 * page)));
    void rows.loadMore();
  }
  await last().answer(found([300]));
  expect(shown()).toHaveLength(301);
  void rows.reload();
  await last().answer(found([7, 8]));
  expect(shown()).toEqual([7, 8]);
});

test('where all rows have been replaced, the list is not read to its end', async () => {
  const { rows, asked, last, found } = listWith(100);
  const hundred = (from: number) => Array.from({ length: 100 }, (_, index) => from + index);
  void rows.loadFromTop();
  await last().answer(found(hundred(0)));
  void rows.reload();
  for (let page = 1; page < 9; page += 1) await last().answer(found(hundred(1000 * page)));
  expect(asked).toHaveLength(5);
});

test('who has read far down has the rows above brought up to date, and goes on below', async () => {
  const { rows, asked, last, found, shown } = listWith(100);
  const hundred = (from: number) => Array.from({ length: 100 }, (_, index) => from + index);
  void rows.loadFromTop();
  for (const page of [0, 1, 2, 3]) {
    await last().answer(found(hundred(100 * page)));
    void rows.loadMore();
  }
  await last().answer(found(hundred(400)));
  const before = asked.length;
  void rows.reload();
  await last().answer(found([999, ...hundred(0).slice(0, 99)]));
  await last().answer(found(hundred(99)));
  await last().answer(found(hundred(199)));
  expect(asked.length - before).toBe(3);
  expect(shown()).toHaveLength(501);
  expect(shown()[0]).toBe(999);
  void rows.loadMore();
  expect(last().pageNo).toBe(6);
  // What came above has moved down meanwhile.
  await last().answer(found([999, 500]));
  expect(shown().filter((row) => row === 999)).toHaveLength(1);
});

test('scrolling far down a long list does not have it read again and again', async () => {
  const { rows, asked, last, found } = listWith(100);
  const hundred = (from: number) => Array.from({ length: 100 }, (_, index) => from + index);
  void rows.loadFromTop();
  for (const page of [0, 1, 2]) {
    await last().answer(found(hundred(100 * page)));
    void rows.loadMore();
  }
  await last().answer(found([]));
  void rows.reload();
  for (const page of [0, 1]) await last().answer(found(hundred(100 * page)));
  const before = asked.length;
  for (const seen of [250, 260]) {
    rows.noteInSight(seen);
    for (const page of [0, 1]) await last().answer(found(hundred(100 * page)));
  }
  expect(asked).toHaveLength(before);
});

test('a list is read anew as far as the rows shown, however many have come above them', async () => {
  const { rows, last, found, shown } = listWith();
  void rows.loadFromTop();
  await last().answer(found([1, 2]));
  void rows.reload();
  for (const page of [
    [9, 8],
    [7, 6],
    [5, 1],
    [3, 4],
  ])
    await last().answer(found(page));
  expect(shown()).toEqual([9, 8, 7, 6, 5, 1, 3, 4]);
});

test('a row that was removed stays away until it has left the list and comes back', async () => {
  const { rows, last, found, shown } = listWith();
  void rows.loadFromTop();
  await last().answer(found([1, 2]));
  rows.remove('1');
  for (const [listed, expected] of [
    [[1, 2], [2]],
    [[2], [2]],
    [
      [1, 2],
      [1, 2],
    ],
  ] as const) {
    void rows.loadFromTop();
    await last().answer(found([...listed]));
    expect(shown()).toEqual(expected);
  }
});

test('a row that was removed may answer another question', async () => {
  const { rows, last, found, shown } = listWith();
  void rows.loadFromTop();
  await last().answer(found([1, 2]));
  rows.remove('1');
  void rows.ask();
  await last().answer(found([1]));
  expect(shown()).toEqual([1]);
});

test('the rows of another question and of another shop never show', async () => {
  const { rows, last, found, shown } = listWith();
  void rows.loadFromTop();
  await last().answer(found([1]));
  void rows.ask();
  expect(shown()).toEqual([]);
  shopChanged.emit();
  await last().answer(found([2]));
  expect(shown()).toEqual([]);
});
