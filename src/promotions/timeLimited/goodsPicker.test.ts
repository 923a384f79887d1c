import { waitFor } from '@testing-library/react-native';
import { menuOf } from '../../../simulator/goods/menu';
import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { newGoodsLine, type TimePromoGoodsLine } from './goodsLine';
import { createGoodsPicker, goodsItemMatchesKeyword } from './goodsPicker';
import { createPromotionMenu } from './promotionMenu';

const simulator = useSimulator();
beforeEach(() => logInAs('13800138000'));

async function openMenu() {
  const menu = createPromotionMenu();
  await menu.load();
  const [first, second] = menu.store.getState().goods;
  if (!first || !second) throw new Error('The shop sells nothing.');
  return { menu, first, second };
}

test('picked dishes keep their lines, each specification its own, and new ones follow', async () => {
  const { menu, first, second } = await openMenu();
  const small = { ...newGoodsLine(first), discount: '9' };
  const large: TimePromoGoodsLine = { ...small, skuCode: '72', discount: '12' };
  const picker = createGoodsPicker(menu, [small, large]);
  // Its picture was found while the picker was open.
  const now = [{ ...small, thumbnailRawFromApi: 'found.png' }, large];
  expect(picker.pickedLines(now)).toEqual(now);

  picker.toggle(second);
  expect(picker.pickedLines(now)).toEqual([...now, newGoodsLine(second)]);
  picker.toggle(first);
  picker.toggle(first);
  expect(picker.pickedLines(now)).toEqual([newGoodsLine(second), ...now]);
});

test('a dish that came on the menu meanwhile is found by its name, and can be picked', async () => {
  const { menu } = await openMenu();
  const [dish] = menuOf(simulator.world.at()).dishes;
  if (dish) menuOf(simulator.world.at()).dishes.push({ ...dish, code: 777n, name: '新菜' });
  const picker = createGoodsPicker(menu, []);
  picker.type('新菜');
  await waitFor(() => expect(picker.store.getState().isSearching).toBe(false));
  const found = menu.store.getState().goods.find((goods) => goodsItemMatchesKeyword(goods, '777'));
  if (found) picker.toggle(found);
  expect(picker.pickedLines([])).toMatchObject([{ gdCode: '777' }]);
});

test('a menu that cannot be read again stays as it was', async () => {
  const { menu } = await openMenu();
  const before = menu.store.getState().categories;
  simulator.next({ path: PATHS.goodsList, answer: { code: 1, msg: '系统繁忙' } });
  await menu.load();
  expect(menu.store.getState()).toMatchObject({ categories: before, load: 'failed' });
});
