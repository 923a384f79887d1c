import { menuOf } from '../../simulator/goods/menu';
import { deskOf } from '../../test/deskOf';
import { logInAs, useSimulator } from '../../test/simulator';
import { PATHS } from '../net/paths';
import {
  getStoreOpeningProgress,
  patchStoreOpeningProgress,
} from '../session/storeOpeningProgress';
import { shownGoods } from './hub/menuView';

const simulator = useSimulator();
const menu = () => menuOf(simulator.world.at());

async function openDesk(mobile = '13800138000', requestType = '0') {
  await logInAs(mobile);
  const desk = deskOf(undefined, requestType);
  await desk.menu.refresh();
  const shown = () =>
    shownGoods(desk.menu.store.getState().items, desk.view.getState()).map(({ gdName }) => gdName);
  return { desk, shown };
}

test('a text, or a state, leads to the first category where it leaves anything', async () => {
  const { desk, shown } = await openDesk();
  desk.search('糍粑');
  expect(shown()).toEqual(['红糖糍粑']);
  desk.search('没有这道菜');
  expect(shown()).toEqual([]);
  expect(desk.view.getState().tagCode).toBe(String(menu().categories[1]?.code));
  desk.search('');
  expect(shown()).toEqual(['小酥肉', '红糖糍粑']);
  desk.chooseStatus('off');
  expect(shown()).toEqual(['现熬银耳羹']);
});

test('a change shows at once, and a menu that cannot be loaded again stays', async () => {
  const { desk, shown } = await openDesk();
  const [dish] = desk.menu.store.getState().items[0]?.goodsList ?? [];
  simulator.next({ path: PATHS.goodsList, cut: true, times: 4 });
  desk.goodsChanged(dish?.skuList[0]?.skuCode, { display: 0 });
  desk.chooseStatus('off');
  expect(shown()).toEqual(['招牌麻辣香锅（单人份）']);
  await desk.menu.reload();
  expect(shown()).toHaveLength(1);
});

test('the chosen category stays chosen when another comes before it, and the first follows it', async () => {
  const { desk, shown } = await openDesk();
  const snacks = menu().categories[1];
  desk.chooseCategory(String(snacks?.code));
  menu().categories.unshift({ code: 7n, name: '早餐', isHidden: false });
  await desk.menu.refresh();
  expect(shown()).toContain('小酥肉');
  menu().categories = menu().categories.filter((category) => category !== snacks);
  await desk.menu.refresh();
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
