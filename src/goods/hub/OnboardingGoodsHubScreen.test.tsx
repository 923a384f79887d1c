import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { menuOf } from '../../../simulator/goods/menu';
import { button, press } from '../../../test/buttons';
import { deskOf } from '../../../test/deskOf';
import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { AlertHost } from '../../ui/layers/AlertHost';
import { OnboardingGoodsHubScreen } from './OnboardingGoodsHubScreen';

const simulator = useSimulator();

async function openHub(businessCode: string) {
  await logInAs('13800138000');
  const desk = deskOf(businessCode);
  await desk.menu.loadFromTop();
  render(
    <>
      <OnboardingGoodsHubScreen desk={desk} onBack={jest.fn()} backLabel="返回" />
      <AlertHost />
    </>,
  );
  return desk;
}

/** Until the answer is there and the button can be pressed again. */
const answered = () => act(() => new Promise((resolve) => setTimeout(resolve, 1200)));

test('a shop puts a dish on and off the shelf, and hears a refusal', async () => {
  await openHub('10005');
  const [size] = menuOf(simulator.world.at()).dishes[0]?.sizes ?? [];
  press('商品 招牌麻辣香锅（单人份） 下架');
  await act(() => new Promise((resolve) => setTimeout(resolve, 150)));
  expect(size?.onShelf).toBe(false);
  // The second tap of a hurried finger does not put it back.
  expect(button('商品 招牌麻辣香锅（单人份） 上架')).toBeDisabled();
  await answered();

  simulator.next({ path: PATHS.changeGoodsStatus, answer: { code: 1, msg: '商品已锁定' } });
  press('商品 招牌麻辣香锅（单人份） 上架');
  await answered();
  expect(screen.getByText('商品已锁定')).toBeTruthy();
  expect(button('商品 招牌麻辣香锅（单人份） 上架')).toBeEnabled();
});

test('a campus caterer sees settled prices and sets each state, without the tools of a shop', async () => {
  const desk = await openHub('10001');
  expect(screen.getByText('结算价 21.43')).toBeTruthy();
  expect(screen.queryByRole('button', { name: '新建商品' })).toBeNull();
  expect(screen.queryByRole('tab', { name: '已下架' })).toBeNull();
  press('商品 麻辣拌 设为售完');
  await answered();
  expect(menuOf(simulator.world.at()).dishes[3]?.sizes[0]?.isSoldOut).toBe(true);
  press('商品 素菜香锅 编辑规格');
  expect(desk.pages.store.getState()).toMatchObject([{ page: { name: 'goodsSpecManage' } }]);
});

test('a shop that writes no dishes by hand can still photograph its menu', async () => {
  const desk = await openHub('10006');
  expect(screen.queryByRole('button', { name: '新建商品' })).toBeNull();
  press('拍菜单');
  expect(desk.pages.store.getState()).toMatchObject([{ page: { name: 'ai' } }]);
});

test('a search that was folded away says that it still chooses the dishes, until it is cleared', async () => {
  const desk = await openHub('10005');
  act(() => desk.search('糍粑'));
  expect(screen.getByText('仅显示含「糍粑」的商品')).toBeTruthy();
  expect(screen.queryByText('小酥肉')).toBeNull();
  press('清除搜索');
  expect(screen.getByText('麻辣拌')).toBeTruthy();
  expect(screen.queryByText(/仅显示/)).toBeNull();
});

test('a stock is opened as it is now, not as the menu was read', async () => {
  await openHub('10005');
  const [size] = menuOf(simulator.world.at()).dishes[3]?.sizes ?? [];
  if (size) size.stock = 2;
  press('商品 麻辣拌 库存');
  expect(screen.getByDisplayValue('6')).toBeTruthy();
  expect(button('增加库存')).toBeDisabled();
  await answered();
  expect(screen.getByDisplayValue('2')).toBeTruthy();
  expect(button('增加库存')).toBeEnabled();
});

test.each([
  ['its dish leaves the list', false],
  ['another phone hides its category', true],
])('a stock that is typed stays when %s', async (_, isHidden) => {
  const desk = await openHub('10005');
  if (!isHidden) act(() => desk.chooseStatus('on_sale'));
  await answered();
  const { categories, dishes } = menuOf(simulator.world.at());
  const [size] = dishes[3]?.sizes ?? [];
  if (size) size.onShelf = false;
  press('商品 麻辣拌 库存');
  fireEvent.changeText(screen.getByLabelText('库存数量'), '40');
  if (isHidden && categories[0]) categories[0].isHidden = true;
  await act(desk.menu.reload);
  await answered();
  expect(screen.queryByText('麻辣拌')).toBeNull();
  press('确定');
  await answered();
  expect(size?.stock).toBe(40);
});
