import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { type Dish, menuOf } from '../../simulator/goods/menu';
import { button, press } from '../../test/buttons';
import { deskOf, wayOf } from '../../test/deskOf';
import { allAnswered, logInAs, useSimulator } from '../../test/simulator';
import { PATHS } from '../net/paths';
import { AlertHost } from '../ui/layers/AlertHost';
import { Place } from '../ui/Place';
import { GoodsPages } from './GoodsPages';

const simulator = useSimulator();
beforeEach(() => logInAs('13800138000'));

function open(isWanted: (dish: Dish) => boolean, desk = deskOf()) {
  const dish = menuOf(simulator.world.at()).dishes.find(isWanted);
  const gdCode = String(dish?.code);
  desk.pages.open({ name: 'goodsSpecManage', gdCode });
  render(
    <Place>
      <GoodsPages desk={desk} />
      <AlertHost />
    </Place>,
  );
  return { desk, dish };
}

test('a size goes off the shelf at once, and shows what an edit over the page has changed', async () => {
  const { desk, dish } = open(({ sizes }) => sizes.length > 1);
  await act(() => desk.menu.loadFromTop());
  await waitFor(() => button('小份 下架'));
  simulator.next({ path: PATHS.shopGoodListInfo, delay: 100 });
  await act(async () => press('小份 下架'));
  await waitFor(() => button('小份 上架'));
  expect(dish?.sizes.map(({ onShelf }) => onShelf)).toEqual([false, true]);

  // So does what was found with a search, and lies below.
  const menu = desk.menu.store.getState().items.flatMap(({ goodsList }) => goodsList);
  const shown = menu.find(({ gdCode }) => gdCode === String(dish?.code));
  expect(shown?.skuList[0]?.display).toBe(0);

  await act(async () => press('大份 编辑'));
  if (dish?.sizes[1]) dish.sizes[1].price = 990;
  await act(async () => wayOf(desk).back());
  await waitFor(() => screen.getByText('¥ 9.90'));
});

test('nobody is asked to try again when a size went off the shelf and only the answer was lost', async () => {
  const { dish } = open(({ sizes }) => sizes.length > 1);
  await waitFor(() => button('小份 下架'));
  simulator.next({ path: PATHS.changeGoodsStatus, lost: true });
  await act(async () => press('小份 下架'));
  await waitFor(() => button('小份 上架'));
  expect(screen.queryByText('知道了')).toBeNull();
  expect(dish?.sizes[0]?.onShelf).toBe(false);
});

test('a 守苑人 marks one size as sold out', async () => {
  const { dish } = open(({ sizes }) => sizes.length > 1, deskOf('30001', '0', '1'));
  await waitFor(() => button('大份 设为售完'));
  await act(async () => press('大份 设为售完'));
  await waitFor(() => expect(dish?.sizes.map(({ isSoldOut }) => isSoldOut)).toEqual([false, true]));
});

test('a size without limit counts as none here', async () => {
  open(({ sizes }) => sizes.length > 1);
  await waitFor(() => button('小份 库存'));
  press('小份 库存');
  fireEvent.press(screen.getByRole('radio', { name: '不限库存' }));
  await act(async () => press('确定'));
  await waitFor(() => screen.getByText('修改成功'));
  const change = simulator.log.find(({ path }) => path.endsWith(PATHS.changeGoodsStatus));
  expect(change?.data?.goodsList).toMatchObject([{ limited: '0', saleableStock: '0' }]);
});

test('a dish with one size has nothing to manage', async () => {
  const { desk } = open(({ sizes }) => sizes.length === 1);
  await waitFor(() => screen.getByText('当前商品仅单一规格'));
  expect(desk.pages.store.getState()).toEqual([]);
});

test('who has taken the other size away is led back without a word', async () => {
  const { desk, dish } = open(({ sizes }) => sizes.length === 2);
  await waitFor(() => button('大份 编辑'));
  await act(async () => press('大份 编辑'));
  dish?.sizes.pop();
  await act(async () => wayOf(desk).back());
  await waitFor(() => expect(desk.pages.store.getState()).toEqual([]));
  expect(screen.queryByText('当前商品仅单一规格')).toBeNull();
});

test('who has gone on to a new dish keeps it when the specifications come late', async () => {
  simulator.next({ path: PATHS.shopGoodListInfo, delay: 100 });
  const { desk } = open(({ sizes }) => sizes.length === 1);
  act(() => {
    wayOf(desk).back();
    desk.pages.open({ name: 'goodsAdd' });
  });
  await act(allAnswered);
  expect(desk.pages.store.getState()).toMatchObject([{ page: { name: 'goodsAdd' } }]);
  expect(screen.queryByText('当前商品仅单一规格')).toBeNull();
});
