import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { press } from '../../../test/buttons';
import { deskOf } from '../../../test/deskOf';
import { allAnswered, logInAs, useSimulator } from '../../../test/simulator';
import { normalizeGoodsListItemFromApi } from '../../api/goods/goods';
import { PATHS } from '../../net/paths';
import { OnboardingGoodsSortScreen } from './OnboardingGoodsSortScreen';

const simulator = useSimulator();

test('a dish that is changed while a move is on its way stays as it is by now', async () => {
  await logInAs('13800138000');
  const desk = deskOf();
  await desk.menu.loadFromTop();
  const dishes = () => desk.menu.store.getState().items[0]?.goodsList ?? [];
  const [first, second] = dishes();
  render(<OnboardingGoodsSortScreen desk={desk} onBack={jest.fn()} />);
  simulator.next({ path: PATHS.shopGoodBatchLaunch, delay: 30 });
  simulator.next({ path: PATHS.goodsList, cut: true, times: 9 });
  press(`置顶 ${second?.gdName}`);
  act(() =>
    desk.menu.changeGoods([first?.gdCode ?? ''], (goods) => ({ ...goods, gdName: '米饭' })),
  );
  await act(allAnswered);
  expect(dishes().slice(0, 2)).toEqual([second, { ...first, gdName: '米饭' }]);
  expect(screen.getByText('米饭')).toBeTruthy();
});

test('the first category is sorted first, and the menu stays at its own', async () => {
  await logInAs('13800138000');
  const desk = deskOf();
  await desk.menu.loadFromTop();
  const [first, second, third] = desk.menu.store.getState().items;
  desk.chooseCategory(second?.tagCode);
  render(<OnboardingGoodsSortScreen desk={desk} onBack={jest.fn()} />);
  const tab = (name = '') => screen.getByRole('tab', { name: `商品分类 ${name}` });
  expect(tab(first?.tagName)).toBeSelected();
  fireEvent.press(tab(third?.tagName));
  expect(tab(third?.tagName)).toBeSelected();
  expect(desk.view.getState().tagCode).toBe(second?.tagCode);
});

test('no size shows more decimals of its price than it needs', () => {
  const desk = deskOf();
  const skuList = [{ salePrice: '12.00' }, { salePrice: '12.50' }];
  const goodsList = [normalizeGoodsListItemFromApi({ gdCode: 1, gdName: '米饭', skuList })];
  desk.menu.store.setState({ items: [{ tagCode: '1', tagName: '主食', goodsList }] });
  render(<OnboardingGoodsSortScreen desk={desk} onBack={jest.fn()} />);
  expect(screen.getByText('￥12')).toBeTruthy();
  expect(screen.getByText('￥12.5')).toBeTruthy();
});
