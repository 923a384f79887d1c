import { isOnSale, menuOf } from '../simulator/goods/menu';
import { PATHS } from '../src/net/paths';
import { expect, middleOf, test } from './merchant';

test('a dish is found by two characters, taken off the shelf and given another stock', async ({
  merchant,
  page,
  simulator,
}) => {
  const dish = menuOf(simulator.world.at()).dishes.find(({ name }) => name === '麻辣拌');
  const [size] = dish?.sizes ?? [];
  if (!size) throw new Error('This dish is not on the menu.');

  await merchant.arrive();
  await merchant.tab('店铺运营').click();
  await merchant.press('商品管理');
  await page.getByRole('tab', { name: '商品分类 小吃' }).click();
  await merchant.press('搜索');
  await page.getByPlaceholder('搜商品名').fill('辣拌');
  await merchant.press('商品 麻辣拌 下架');
  await expect(page.getByRole('button', { name: '商品 麻辣拌 上架' })).toBeVisible();
  expect(isOnSale(size)).toBe(false);

  await merchant.press('商品 麻辣拌 库存');
  await page.getByLabel('库存数量').fill('40');
  await merchant.press('确定');
  await merchant.readTip('修改成功');
  await expect(page.getByText('库存 40')).toBeVisible();
  expect(size).toMatchObject({ stock: 40, isUnlimited: false });

  await page.keyboard.press('Escape');
  await expect(merchant.tab('店铺运营')).toBeVisible();
});

test('no dish moves under the finger while another is being sold out', async ({
  merchant,
  page,
  simulator,
}) => {
  await merchant.arrive('13800138001');
  await merchant.tab('店铺运营').click();
  await merchant.press('商品管理');
  const soldOut = page.getByRole('button', { name: /设为售完$/ });
  const second = await middleOf(soldOut.nth(1));
  simulator.next({ path: PATHS.changeGoodsStatus, delay: 1000 });
  await soldOut.first().click();
  await expect(soldOut.first()).toBeDisabled();
  expect(await middleOf(soldOut.nth(1))).toEqual(second);
});
