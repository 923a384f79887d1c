import { type ApiResult, failure } from '../net/answer';
import { loggedOut, shopChanged } from '../session/appEvents';
import { createLoad, createShopLoad } from './load';

/** Answers when told to. */
function createShelf() {
  const answers: ((answer: ApiResult<string>) => void)[] = [];
  const load = createLoad(
    (_book?: string) => new Promise<ApiResult<string>>((resolve) => answers.push(resolve)),
  );
  const answer = (index: number, data: string) => answers[index]?.({ success: true, data });
  return { ...load, answers, answer };
}

test('the newest answer counts for all who wait, and what is known stays while more is on its way', async () => {
  const { store, load, answers, answer } = createShelf();
  const [early, late] = [load(), load()];
  answer(1, 'new');
  expect(await Promise.all([early, late])).toEqual(['new', 'new']);
  answer(0, 'old');
  expect(store.getState()).toEqual({ data: 'new', isLoading: false });

  const failing = load();
  expect(store.getState()).toEqual({ data: 'new', isLoading: true });
  answers[2]?.(failure('店铺不存在'));
  await failing;
  expect(store.getState()).toMatchObject({ data: 'new', failure: { message: '店铺不存在' } });
});

test.each([
  ['another question', (shelf: ReturnType<typeof createShelf>) => void shelf.ask('b'), undefined],
  ['a save', (shelf: ReturnType<typeof createShelf>) => shelf.set('saved'), 'saved'],
  ['another shop', () => shopChanged.emit(), undefined],
])('an answer from before %s is dropped', async (_, change, data) => {
  const shelf = createShelf();
  const asked = shelf.load('a');
  change(shelf);
  shelf.answer(0, 'a');
  expect(await asked).toBeUndefined();
  expect(shelf.store.getState().data).toBe(data);
});

test('a failure is told with whether anything can be seen all the same', async () => {
  const told = jest.fn();
  const answers: ApiResult<string>[] = [failure('系统繁忙'), { success: true, data: 'a' }];
  const load = createLoad(async () => answers.shift() ?? failure('店铺不存在'), {
    onFailure: told,
  });
  for (let times = 0; times < 3; times += 1) await load.load();
  expect(told.mock.calls).toMatchObject([
    [{ message: '系统繁忙' }, false],
    [{ message: '店铺不存在' }, true],
  ]);
});

test('a fault of ours is told to the developer, and nobody waits for ever', async () => {
  const log = jest.spyOn(console, 'error').mockImplementation(() => {});
  const load = createLoad(async (): Promise<ApiResult<string>> => {
    throw new Error('no such field');
  });
  await load.load();
  expect(load.store.getState()).toMatchObject({ isLoading: false, failure: { success: false } });
  expect(log).toHaveBeenCalledWith(expect.objectContaining({ message: 'no such field' }));
  log.mockRestore();
});

test("a shop's record is loaded for the next shop too, where it is in use", async () => {
  let shop = 'first';
  const request = jest.fn(async () => ({ success: true as const, data: shop }));
  const record = createShopLoad(request);
  shopChanged.emit();
  expect(request).not.toHaveBeenCalled();

  await record.load();
  shop = 'second';
  shopChanged.emit();
  expect(record.store.getState().data).toBeUndefined();
  await new Promise((resolve) => setTimeout(resolve, 0));
  expect(record.store.getState().data).toBe('second');
  loggedOut.emit();
  expect(record.store.getState().data).toBeUndefined();
});
