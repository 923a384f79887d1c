/*
 * Checks the shop calls against a simulated service, logged in afresh before each test. The first
 * test writes through the setters and reads the result back by two other calls; the others queue a
 * sparse answer and compare what the readers make of it.
 */
import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { getAccountInfo } from '../accounts/account';
import { changeShopInfo, changeShopOpen, fetchManageCategoryList, shopList } from './shopProfile';

const simulator = useSimulator();

beforeEach(() => logInAs('13800138000'));

test('what a shop changes shows in its next account answer, and in no other shop', async () => {
  await changeShopOpen(false);
  await changeShopInfo({ shop_name: '老陈家麻辣烫' });
  await changeShopInfo({ content: '今天加辣免费' });

  // What was sent as `content` comes back as `announcement`, and `false` as 0.
  expect((await getAccountInfo()).data).toMatchObject({
    is_open: 0,
    shop_name: '老陈家麻辣烫',
    announcement: '今天加辣免费',
  });
  expect((await shopList()).data).toMatchObject([
    { id: '1068231', shop_name: '老陈家麻辣烫', is_open: 0, is_selected: '1' },
    { id: '1068232', shop_name: '老陈家盖浇饭（西门店）', is_open: 1, is_selected: '0' },
  ]);
});

test('a shop of which the service says little is still listed, unless it says no id', async () => {
  // Numeric ids come out as text and the text "0" as a number. The second shop has no detail, so
  // it counts as open; the third has no id and drops out.
  const rows = [
    { shop_id: 7, is_selected: 1, shop_detail: { is_open: '0' } },
    { id: 8, shop_name: '甲' },
    { shop_name: '乙' },
  ];
  simulator.next({ path: PATHS.shopList, answer: { code: 0, data: rows } });
  const unknown = { pic: '', wait_deal_num: '0' };
  expect((await shopList()).data).toEqual([
    expect.objectContaining({ ...unknown, id: '7', shop_name: '', is_selected: '1', is_open: 0 }),
    expect.objectContaining({ ...unknown, id: '8', shop_name: '甲', is_selected: '0', is_open: 1 }),
  ]);
});

test('a category that has only a name, or only an id, goes by it', async () => {
  // The second row spells its fields in camel case, and its empty name gives way to the id.
  const rows = [
    { manage_category_name: '面食' },
    { manageCategoryId: 8, manageCategoryName: '' },
    {},
  ];
  simulator.next({ path: PATHS.categoryInfo, answer: { code: 0, data: { list: rows } } });
  expect((await fetchManageCategoryList()).data).toEqual([
    { manage_category_id: '面食', manage_category_name: '面食' },
    { manage_category_id: '8', manage_category_name: '8' },
  ]);
});
