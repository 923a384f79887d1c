import { waitFor } from '@testing-library/react-native';
import { fillMenu, menuOf } from '../../simulator/goods/menu';
import { deskOf } from '../../test/deskOf';
import { logInAs, useSimulator } from '../../test/simulator';
import { PATHS } from '../net/paths';
import { endWork, noteTouch } from '../records/atWork';
import {
  getStoreOpeningProgress,
  patchStoreOpeningProgress,
} from '../session/storeOpeningProgress';
import { withSku } from './goodsState';
import { shownGoods } from './hub/menuView';

const simulator = useSimulator();
afterEach(endWork);
const menu = () => menuOf(simulator.world.at());
const MARKET = 1068517;

async function openDesk(mobile = '13800138000', requestType = '0') {
  await logInAs(mobile);
  const desk = deskOf(undefined, requestType);
  await desk.menu.loadFromTop();
  const shown = () =>
    shownGoods(desk.menu.store.getState().items, desk.view.getState()).map(({ gdName }) => gdName);
  return { desk, shown };
}

test('a text finds dishes of the chosen category, and of another only where it has none', async () => {
  const { desk, shown } = await openDesk();
  desk.search('米饭');
  expect(shown()).toEqual(['双人麻辣香锅 送两碗米饭']);
  desk.chooseCategory(String(menu().categories[2]?.code));
  desk.search('糍粑');
  expect(shown()).toEqual(['红糖糍粑']);
  desk.search('米饭');
  expect(shown()).toEqual(['米饭']);
  desk.search('');
  desk.chooseStatus('off');
  expect(shown()).toEqual(['现熬银耳羹']);
  desk.chooseCategory(String(menu().categories[0]?.code));
  expect(shown()).toEqual([]);
});

test('what was typed before the menu came is found in it', async () => {
  await logInAs('13800138000');
  const desk = deskOf();
  desk.search('糍粑');
  await desk.menu.loadFromTop();
  expect(desk.view.getState().tagCode).toBe(String(menu().categories[1]?.code));
});

test('a dish that was found is still in sight when it has got another category', async () => {
  const { desk, shown } = await openDesk();
  desk.search('糍粑');
  const dish = menu().dishes.find(({ name }) => name === '红糖糍粑');
  if (dish) dish.category = menu().categories[2]?.code ?? 0n;
  await desk.readGoods(String(dish?.code));
  expect(shown()).toEqual(['红糖糍粑']);
});

test('a dish that was looked for in vain comes into sight when its hidden category is shown again', async () => {
  const [, snacks] = menu().categories;
  if (!snacks) throw new Error('No such category.');
  snacks.isHidden = true;
  const { desk, shown } = await openDesk();
  desk.search('糍粑');
  expect(shown()).toEqual([]);
  snacks.isHidden = false;
  await desk.menu.reload();
  expect(shown()).toEqual(['红糖糍粑']);
});

test('who chose a category that lacks the text stays there, whatever is sold meanwhile', async () => {
  const { desk, shown } = await openDesk();
  desk.search('糍粑');
  desk.chooseCategory(String(menu().categories[0]?.code));
  const dish = menu().dishes.find(({ name }) => name === '红糖糍粑');
  const [size] = dish?.sizes ?? [];
  if (size) size.price = 990;
  await desk.readGoods(String(dish?.code));
  expect(shown()).toEqual([]);
});

test('a dish joins those on sale at once, and leaves them when the hand has rested', async () => {
  const { desk, shown } = await openDesk();
  desk.chooseStatus('on_sale');
  await desk.menu.reload();
  const dish = menu().dishes.find(({ name }) => name === '现熬银耳羹');
  const [size] = dish?.sizes ?? [];
  if (!size) throw new Error('No such dish.');
  desk.chooseCategory(String(dish?.category));
  noteTouch();
  for (const isOnSale of [true, false]) {
    size.onShelf = isOnSale;
    await desk.readGoods(String(dish?.code));
    expect(shown()).toContain('现熬银耳羹');
  }
  desk.findAgain();
  expect(shown()).not.toContain('现熬银耳羹');
});

test('a category that another phone has made is known as soon as a dish is opened', async () => {
  fillMenu(menu(), 200, 2);
  const { desk } = await openDesk();
  menu().categories.push({ code: 7n, name: '早餐', isHidden: false });
  desk.pages.open({ name: 'goodsEdit', gdCode: String(menu().dishes[0]?.code) });
  const names = () => desk.menu.store.getState().items.map(({ tagName }) => tagName);
  await waitFor(() => expect(names()).toContain('早餐'));
});

test('a change shows at once, and a menu that cannot be loaded again stays', async () => {
  const { desk, shown } = await openDesk();
  const [dish] = desk.menu.store.getState().items[0]?.goodsList ?? [];
  simulator.next({ path: PATHS.goodsList, cut: true, times: 4 });
  simulator.next({ path: PATHS.shopGoodListInfo, cut: true, times: 4 });
  desk.goodsChanged(dish?.gdCode ?? '', withSku({ display: 0 }, dish?.skuList[0]?.skuCode));
  desk.chooseStatus('off');
  expect(shown()).toEqual(['招牌麻辣香锅（单人份）']);
  await desk.menu.reload();
  expect(shown()).toHaveLength(1);
});

test('a category of a market that is refused keeps its dishes, and says so until it is read', async () => {
  fillMenu(menuOf(simulator.world.at(MARKET)), 200);
  const { desk, shown } = await openDesk('13800138004', '1');
  const before = shown();
  simulator.next({ path: PATHS.superGoodsList, answer: { code: 1, msg: '系统繁忙' } });
  await desk.menu.reload();
  // Whoever opens a page asks for the categories alone.
  await desk.menu.readCategories();
  const failures = desk.menu.store
    .getState()
    .items.flatMap(({ failure }) => failure?.message ?? []);
  expect(failures).toEqual(['系统繁忙']);
  expect(before.length).toBeGreaterThan(0);
  expect(shown()).toEqual(before);
});

test('the chosen category stays chosen when another comes before it, and the first follows it', async () => {
  const { desk, shown } = await openDesk();
  const snacks = menu().categories[1];
  desk.chooseCategory(String(snacks?.code));
  menu().categories.unshift({ code: 7n, name: '早餐', isHidden: false });
  await desk.menu.loadFromTop();
  expect(shown()).toContain('小酥肉');
  menu().categories = menu().categories.filter((category) => category !== snacks);
  await desk.menu.loadFromTop();
  expect(shown()).toEqual([]);
});

test('the first dishes end the task of the opening; an empty menu does not', async () => {
  await openDesk('13800138015');
  expect((await getStoreOpeningProgress()).goods).toBe(false);
  await openDesk('13800138004', '1');
  await patchStoreOpeningProgress({});
  expect((await getStoreOpeningProgress()).goods).toBe(true);
});

test('several dishes go off the shelf together', async () => {
  const { desk } = await openDesk();
  const { batch } = desk;
  const goods = desk.menu.store.getState().items[0]?.goodsList ?? [];
  const [first] = goods;
  batch.begin();
  batch.toggleAll(goods);
  batch.toggle(first?.gdCode ?? '');
  await batch.launch(0);
  const onShelf = menu()
    .dishes.slice(0, 4)
    .map(({ sizes }) => sizes.every((size) => size.onShelf));
  expect(onShelf).toEqual([true, false, false, false]);
  expect(batch.store.getState()).toEqual({ isOn: false, codes: new Set() });
});

test('what another phone did to a dish is seen as soon as it is opened here, without reading the menu', async () => {
  const { desk, shown } = await openDesk();
  const dish = menu().dishes[1];
  const asked = simulator.log.length;
  if (dish) dish.name = '新菜名';
  expect(shown()).not.toContain('新菜名');
  await desk.menu.readGoods(String(dish?.code));
  expect(shown()[1]).toBe('新菜名');
  expect(simulator.log).toHaveLength(asked + 1);

  const old = { flag: 1, data: { gdCode: String(dish?.code), gdName: '旧菜名' } };
  simulator.next({ path: PATHS.shopGoodListInfo, delay: 60, answer: old });
  const late = desk.menu.readGoods(String(dish?.code));
  await desk.menu.readGoods(String(dish?.code));
  await late;
  expect(shown()[1]).toBe('新菜名');

  // It was put into another category there, or taken away: only the whole menu tells where it stands.
  const snacks = menu().categories[1];
  if (dish && snacks) dish.category = snacks.code;
  await desk.menu.readGoods(String(dish?.code));
  await desk.menu.reload();
  expect(shown()).not.toContain('新菜名');
  desk.chooseCategory(String(snacks?.code));
  expect(shown()).toContain('新菜名');
});

test('of a long menu no more is read than what was changed', async () => {
  fillMenu(menu(), 200, 2);
  const { desk, shown } = await openDesk();
  const names = () => desk.menu.store.getState().items.map(({ tagName }) => tagName);
  const before = names();

  await desk.categories.save({ businessType: '' }, '早餐');
  await waitFor(() => expect(names()).toEqual([...before, '早餐']));
  const rows = desk.menu.store.getState().items;
  await desk.categories.move(rows, before.length, 0);
  await waitFor(() => expect(names()).toEqual(['早餐', ...before]));

  // A new dish, and one that was moved, stand in their category.
  const [breakfast] = menu().categories;
  const dish = menu().dishes[9];
  if (!breakfast || !dish) throw new Error('The menu is too short.');
  menu().dishes.push({ ...dish, code: 77n, name: '豆浆', category: breakfast.code });
  await desk.menu.readNewGoods('豆浆');
  dish.category = breakfast.code;
  await desk.readGoods(String(dish.code));
  desk.chooseCategory(String(breakfast.code));
  expect(shown()).toEqual(['豆浆', dish.name]);

  // A service that is busy is asked for no more.
  simulator.next({ path: PATHS.shopGoodListInfo, answer: { flag: 0, msg: '系统繁忙' } });
  await desk.readGoods(String(dish.code));
  expect(desk.menu.store.getState().loading).toBeUndefined();
  const readings = simulator.log.filter(
    ({ path, data }) => path.endsWith(PATHS.goodsList) && !data?.keyword,
  );
  expect(readings).toHaveLength(1);
});

test('a long menu is read again by who sorts it, a short one whenever one comes back', async () => {
  const { desk } = await openDesk();
  const readsAfter = async (occasion: () => void) => {
    await desk.menu.loadFromTop();
    occasion();
    return desk.menu.store.getState().loading !== undefined;
  };
  expect(await readsAfter(desk.menu.lookAgain)).toBe(true);

  fillMenu(menu(), 100);
  expect(await readsAfter(desk.menu.lookAgain)).toBe(false);
  expect(await readsAfter(() => desk.chooseStatus('soldout'))).toBe(false);
  expect(await readsAfter(() => desk.pages.open({ name: 'categories' }))).toBe(false);
  expect(await readsAfter(() => desk.pages.open({ name: 'goodsSort' }))).toBe(true);
});

test.each([
  [200, 1],
  [1500, 6],
])('who comes back to a menu of %i dishes reads it again after %i min', async (count, minutes) => {
  fillMenu(menu(), count);
  const { desk } = await openDesk();
  const isReadAfter = (passed: number) => {
    jest.spyOn(Date, 'now').mockReturnValueOnce(Date.now() + passed * 60_000);
    desk.menu.lookAgain();
    return desk.menu.store.getState().loading !== undefined;
  };
  expect([minutes - 1, minutes].map(isReadAfter)).toEqual([false, true]);
});
