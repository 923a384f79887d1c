import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { storefrontOf } from '../../../simulator/shops/storefront';
import { press } from '../../../test/buttons';
import { allAnswered, logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { shopChanged } from '../../session/appEvents';
import { account } from '../../shop/account';
import { createBusinessHours, hoursToEdit } from '../hours/businessHours';
import { categoryOfShop, findCategories, saveCategory } from './manageCategory';
import { ShopManageCategoryScreen } from './ShopManageCategoryScreen';

const simulator = useSimulator();

const category = (manage_category_id: string, manage_category_name: string) => ({
  manage_category_id,
  manage_category_name,
});
const NOODLES = category('7', '面食 Noodles');
const SNACKS = category('8', '小吃');
const CATEGORIES = [NOODLES, SNACKS];

test.each([
  ['by its id', category('8', '面食 Noodles'), SNACKS],
  ['by its name, where the id is none of them', category('99', ' 小吃 '), SNACKS],
  ['not at all', {}, undefined],
])('the category of a shop is found %s', (_, shop, found) => {
  expect(categoryOfShop(CATEGORIES, shop)).toBe(found);
});

test('categories are found in any case, and all of them by blanks', () => {
  expect(findCategories(CATEGORIES, ' nood')).toEqual([NOODLES]);
  expect(findCategories(CATEGORIES, '  ')).toEqual(CATEGORIES);
});

test('hours that are saved after the category do not put the old one back, which is told for a while', async () => {
  await logInAs('13800138000');
  shopChanged.emit();
  const former = await account.load();
  simulator.next({ path: PATHS.accountInfo, times: 9, answer: { code: 0, data: former } });
  simulator.next({ path: PATHS.commercialSetting, times: 2, delay: 50 });
  const saved = saveCategory(category('13', '快餐便当'), jest.fn());
  const { data: shop } = await hoursToEdit();
  await createBusinessHours(shop ?? {}).save(jest.fn());
  await saved;
  expect(storefrontOf(simulator.world.at()).category.name).toBe('快餐便当');
});

test('a category that another phone chose is not put back by a press on 确认', async () => {
  await logInAs('13800138000');
  shopChanged.emit();
  await account.load();
  storefrontOf(simulator.world.at()).category = { id: '13', name: '快餐便当' };
  const onBack = jest.fn();
  render(<ShopManageCategoryScreen onBack={onBack} />);
  await waitFor(() => expect(screen.getByRole('radio', { name: '快餐便当' })).toBeChecked());
  press('确认');
  expect(onBack).toHaveBeenCalled();
  expect(simulator.log.some(({ path }) => path === PATHS.commercialSetting)).toBe(false);
});

test('a category that is chosen right after the hours were saved stands', async () => {
  await logInAs('13800138000');
  const hours = createBusinessHours((await hoursToEdit()).data ?? {});
  simulator.next({ path: PATHS.commercialSetting, delay: 400 });
  const saved = hours.save(jest.fn());
  render(<ShopManageCategoryScreen onBack={jest.fn()} />);
  fireEvent.press(await screen.findByRole('radio', { name: '快餐便当' }));
  press('确认');
  await saved;
  await waitFor(() => expect(storefrontOf(simulator.world.at()).category.name).toBe('快餐便当'));
});

test('the chosen category stands, also while the account goes on naming the old one', async () => {
  await logInAs('13800138000');
  shopChanged.emit();
  const former = await account.load();
  simulator.next({ path: PATHS.accountInfo, answer: { code: 0, data: former } });
  const onSaved = jest.fn();
  await saveCategory(SNACKS, onSaved);
  expect(onSaved).toHaveBeenCalledTimes(1);
  await allAnswered();
  expect(simulator.log.at(-1)?.path).toBe(PATHS.accountInfo);
  expect(account.store.getState()).toMatchObject({ isLoading: false, data: SNACKS });

  const { manage_category_id, manage_category_name, ...untold } = former ?? {};
  simulator.next({ path: PATHS.accountInfo, answer: { code: 0, data: untold } });
  expect(await account.load()).toMatchObject(SNACKS);
});
