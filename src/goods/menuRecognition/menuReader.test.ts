import { menuOf } from '../../../simulator/goods/menu';
import { recognitionsOf } from '../../../simulator/goods/recognition';
import { logInAs, useSimulator } from '../../../test/simulator';
import { menuRecognitionPublish } from '../../api/goods/menuRecognition';
import { PATHS } from '../../net/paths';
import { shopChanged } from '../../session/appEvents';
import { registerAlertPresenter } from '../../ui/dialogs';
import { pickAiMenuPhotosFromAlbum } from '../../ui/photos/photoPickers';
import { createMenuReader } from './menuReader';
import { isAtWork, waitingDishes } from './readMenu';

jest.mock('../../ui/photos/photoPickers', () => ({ pickAiMenuPhotosFromAlbum: jest.fn() }));

const simulator = useSimulator();
const onBatchListed = jest.fn();
const onClose = jest.fn();
const tips: string[] = [];
const realSetTimeout = setTimeout;
let leave = () => {};

beforeEach(async () => {
  jest.clearAllMocks();
  tips.length = 0;
  registerAlertPresenter(({ title, message }) => void tips.push(`${title}${message}`));
  await logInAs('13800138000');
  // Nobody waits two seconds between two looks at a menu.
  jest
    .spyOn(globalThis, 'setTimeout')
    .mockImplementation((run, milliseconds = 0) => realSetTimeout(run, milliseconds / 100));
});
afterEach(() => {
  leave();
  jest.restoreAllMocks();
});

function openReader() {
  const reader = createMenuReader({ onBatchListed, onClose });
  leave = reader.start();
  const state = reader.store.getState;
  const choose = (...photos: string[]) => {
    jest.mocked(pickAiMenuPhotosFromAlbum).mockImplementationOnce((take) => take(photos));
    reader.takePhotos('album');
  };
  const until = (isReached: () => boolean) =>
    new Promise<void>((resolve) => {
      const look = () => (isReached() ? resolve() : realSetTimeout(look, 5));
      look();
    });
  const isDone = () => state().job?.items !== undefined && !isAtWork(state().job);
  return { ...reader, state, choose, until, isDone };
}

const calls = (path: string) => simulator.log.filter((call) => call.path.endsWith(path));

test('an empty shop gets the dishes of its paper menu, those without a picture stay behind', async () => {
  const menu = menuOf(simulator.world.at());
  Object.assign(menu, { categories: [], dishes: [] });
  const reader = openReader();
  const { choose, read, until, isDone, state, toggle, choosePicture, changeChosen } = reader;
  const { publish, open, close } = reader;
  choose('a.png', 'b.png');
  await read();
  expect(state().photos).toEqual([]);
  await until(isDone);
  expect(state().job?.items).toHaveLength(30);

  const [first] = state().job?.items ?? [];
  if (first) toggle(first);
  expect(state().job?.items?.[0]?.selected).toBe(0);
  await publish();
  expect(calls('/publish')).toHaveLength(0);
  await until(() => state().saving === 0);
  expect(await changeChosen({ stock: 30 }, '')).toBe(true);

  await publish();
  expect(menu.dishes).toHaveLength(27);
  expect(menu.dishes[0]).toMatchObject({ name: '炸酱面', sizes: [{ price: 1200, stock: 30 }] });
  expect(menu.categories.map(({ name }) => name)).toEqual(['面食', '盖饭', '小炒', '小吃', '饮品']);
  expect(tips).toEqual(['部分未上架「馄饨」缺少主图\n「黑糖糍粑」缺少主图']);
  expect(onClose).toHaveBeenCalledTimes(1);

  // What stayed behind is there when one comes back, and nothing gets on the menu twice.
  state().job?.items?.forEach(({ id = '', gdName }) => {
    if (gdName === '馄饨') void choosePicture(id, 'a.png');
  });
  open(state().job ?? {});
  await until(() => state().saving === 0 && waitingDishes(state().job).length === 3);
  const publishing = publish();
  close();
  await publishing;
  expect(menu.dishes).toHaveLength(28);
  expect(onBatchListed).toHaveBeenCalledTimes(2);
  expect(onClose).toHaveBeenCalledTimes(1);
});

test('photos are read once although the answer was lost', async () => {
  const { choose, read, until, isDone } = openReader();
  const before = recognitionsOf(simulator.world.at()).length;
  choose('a.png', 'b.png');
  simulator.next({ path: PATHS.menuRecognitionStart, lost: true });
  await read();
  await until(isDone);
  expect(recognitionsOf(simulator.world.at())).toHaveLength(before + 1);
  expect(tips).toEqual([]);
});

test('menus that were read lately stay listed when the next answer names none', async () => {
  const { recent } = openReader();
  const known = await recent.load();
  expect(known).not.toHaveLength(0);
  simulator.next({ path: PATHS.menuRecognitionRecent, answer: { code: 0, data: { list: [] } } });
  await recent.load();
  expect(recent.store.getState().data).toEqual(known);
});

test('other photos are read although nobody knows what became of the first ones', async () => {
  const before = recognitionsOf(simulator.world.at()).length;
  const first = openReader();
  first.choose('a.png');
  await first.until(() => calls('/recent').length > 0);
  simulator.next({ path: PATHS.menuRecognitionStart, lost: true });
  simulator.next({ path: PATHS.menuRecognitionRecent, cut: true });
  await first.read();
  expect(tips).toEqual([expect.stringContaining('无法确认')]);
  leave();

  const { choose, read, until, isDone } = openReader();
  choose('b.png');
  await read();
  await until(isDone);
  expect(recognitionsOf(simulator.world.at())).toHaveLength(before + 2);
});

test('a dish that is ticked again before the answer comes is left as it was ticked last', async () => {
  const { choose, read, until, isDone, state, toggle } = openReader();
  choose('a.png');
  await read();
  await until(isDone);
  const dish = () => state().job?.items?.[0] ?? {};
  simulator.next({ path: PATHS.menuRecognitionItemModify, delay: 40 });
  toggle(dish());
  expect(dish().selected).toBe(0);
  toggle(dish());
  expect(dish().selected).toBe(1);
  await until(() => state().saving === 0);
  const kept = recognitionsOf(simulator.world.at())[0]?.dishes[0];
  expect([dish().selected, kept?.isChosen]).toEqual([1, true]);
});

test('dishes whose answer was lost stand on the menu once', async () => {
  const menu = menuOf(simulator.world.at());
  const count = menu.dishes.length;
  const { choose, read, until, isDone, publish, state } = openReader();
  choose('a.png');
  await read();
  await until(isDone);
  const { job } = state();
  const answer = { code: 0, data: job };
  simulator.next({ path: PATHS.menuRecognitionDetail, answer, times: 2 });
  simulator.next({ path: PATHS.menuRecognitionPublish, lost: true });
  await publish();
  expect(tips).toEqual([expect.stringContaining('无法确认')]);
  await publish();
  expect(menu.dishes).toHaveLength(count + 28);
  expect(tips.slice(-2)).toEqual([
    '部分未上架成功 28，失败 2',
    '提示上次已上架成功；如之后改过内容，请核对',
  ]);
  expect(onClose).toHaveBeenCalledTimes(1);
});

test('a dish that stayed behind goes on sale, although no answer came for the others', async () => {
  const menu = menuOf(simulator.world.at());
  const count = menu.dishes.length;
  const { choose, read, until, isDone, publish, state, choosePicture } = openReader();
  choose('a.png');
  await read();
  await until(isDone);
  const answer = { code: 0, data: state().job };
  simulator.next({ path: PATHS.menuRecognitionDetail, answer, times: 2 });
  simulator.next({ path: PATHS.menuRecognitionPublish, lost: true });
  await publish();
  await until(() => waitingDishes(state().job).length === 2);
  for (const { id = '' } of waitingDishes(state().job)) await choosePicture(id, 'a.png');
  await until(() => state().saving === 0);
  await publish();
  expect(menu.dishes).toHaveLength(count + 30);
  expect(tips.at(-1)).toBe('批量上架已提交');
});

test('dishes that another phone has just put on sale do not get there twice', async () => {
  const menu = menuOf(simulator.world.at());
  const { choose, read, until, isDone, publish, state } = openReader();
  choose('a.png');
  await read();
  await until(isDone);
  const { recognitionNo = '' } = state().job ?? {};
  await menuRecognitionPublish({ recognitionNo, defaultStock: 100, defaultDisplay: 1 });
  const count = menu.dishes.length;
  await publish();
  expect(tips).toEqual(['提示此菜单刚在别处上架过，请核对后再上架']);
  await until(() => waitingDishes(state().job).length === 2);
  expect(menu.dishes).toHaveLength(count);
});

test('dishes are known to stand on the menu by their count, too', async () => {
  const { choose, read, until, isDone, publish, state } = openReader();
  choose('a.png');
  await read();
  await until(isDone);
  const data = { ...state().job, publishedNum: 28 };
  simulator.next({ path: PATHS.menuRecognitionDetail });
  simulator.next({ path: PATHS.menuRecognitionDetail, answer: { code: 0, data } });
  simulator.next({ path: PATHS.menuRecognitionPublish, lost: true });
  await publish();
  expect(tips).toEqual(['部分未上架成功 28，失败 2']);
});

test('dishes that may be on the menu already get there again only if the merchant says so', async () => {
  const { open, publish } = openReader();
  open({ recognitionNo: '1', status: 2, publishedNum: 5, items: [{ id: '7', selected: 1 }] });
  await publish();
  expect(tips).toEqual(['提示此菜单已有 5 项上架，再次上架可能重复，是否继续？']);
  expect(calls('/publish')).toHaveLength(0);
});

test('a menu that could not be published does not hide what became of the next one', async () => {
  const menu = menuOf(simulator.world.at());
  const count = menu.dishes.length;
  const { choose, read, until, isDone, publish } = openReader();
  for (const [photo, loss] of [
    ['a.png', { cut: true }],
    ['b.png', { lost: true }],
  ] as const) {
    choose(photo);
    await read();
    await until(isDone);
    simulator.next({ path: PATHS.menuRecognitionPublish, ...loss });
    await publish();
  }
  expect(menu.dishes).toHaveLength(count + 28);
  expect(tips).toEqual([expect.stringContaining('无法确认'), '部分未上架成功 28，失败 2']);
});

test('a failed upload keeps the photos, and the next try goes on from there', async () => {
  const { choose, read, state } = openReader();
  choose('a.png', 'b.png');
  const upload = simulator.log.length;
  simulator.next({ path: PATHS.menuRecognitionStart, answer: { code: 1, msg: '服务繁忙' } });
  await read();
  expect(tips).toEqual(['提示服务繁忙']);
  expect(state()).toMatchObject({ photos: ['a.png', 'b.png'], job: undefined });
  await read();
  const uploads = simulator.log.slice(upload).filter(({ path }) => path.includes('/upload/'));
  expect(uploads).toHaveLength(2);
  expect(state().job).toBeDefined();
});

test('the photos of one shop make no dishes in another', async () => {
  const { choose, read } = openReader();
  choose('a.png');
  const reading = read();
  shopChanged.emit();
  await reading;
  expect(calls('/start')).toHaveLength(0);
  expect(tips).toEqual([]);
});

test('a menu that is left is followed no more, and its late dishes show nowhere', async () => {
  const { choose, read, until, isDone, state, close } = openReader();
  simulator.next({ path: PATHS.menuRecognitionDetail, delay: 6000 });
  choose('first.png');
  await read();
  const first = state().job?.recognitionNo;
  close();
  choose('second.png');
  await read();
  expect(state().job?.recognitionNo).not.toBe(first);
  const second = state().job?.recognitionNo;
  await until(isDone);
  await new Promise((resolve) => realSetTimeout(resolve, 80));
  expect(state().job?.recognitionNo).toBe(second);
  expect(recognitionsOf(simulator.world.at())[1]?.looks).toBe(1);
});

test('one lost answer is nothing, three in a row are told, and one can go on', async () => {
  const { choose, read, until, isDone, state, follow } = openReader();
  simulator.next({ path: PATHS.menuRecognitionDetail, cut: true });
  choose('a.png');
  await read();
  await until(isDone);

  choose('b.png');
  simulator.next({ path: PATHS.menuRecognitionDetail, cut: true, times: 3 });
  await read();
  await until(() => state().trouble !== undefined);
  expect(isAtWork(state().job)).toBe(true);
  void follow();
  expect(state().trouble).toBeUndefined();
  await until(isDone);
});

test('a menu that was not read says why; one that takes too long is not followed for ever', async () => {
  const { state, open, until, recent } = openReader();
  const [failed = {}, stuck = {}] = (await recent.load()) ?? [];
  open(failed);
  await until(() => tips.length > 0);
  expect(tips).toEqual(['提示照片太模糊，没有认出菜名，请重新拍摄']);
  open(stuck);
  await until(() => state().trouble !== undefined);
  expect(calls('/detail')).toHaveLength(46);
});
