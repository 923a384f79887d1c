import { expect, test } from './merchant';

test('an owner renames a shop, enters the other one and closes that', async ({
  merchant,
  page,
  simulator,
}) => {
  const [first, second] = simulator.world.shops;
  await merchant.arrive();
  await merchant.tab('我的').click();
  await merchant.press('店铺管理');
  await page.getByRole('button', { name: /^店铺名称/ }).click();
  await page.getByRole('textbox', { name: '店铺名称' }).fill('老陈家 麻辣烫');
  await merchant.press('保存店铺名称');
  await merchant.readTip('店铺名称保存成功');
  await merchant.press('返回');
  await expect(page.getByText('老陈家 麻辣烫')).toBeVisible();

  await merchant.press('切换店铺');
  await page.getByRole('button', { name: `进入店铺，${second?.name}` }).click();
  await expect(page.getByRole('heading', { name: '我的店铺' })).toBeHidden();
  await merchant.tab('我的').click();
  await expect(page.getByLabel(second?.name ?? '', { exact: true })).toBeVisible();
  await page.getByRole('switch', { name: '营业状态，当前营业中' }).click();
  await expect(page.getByRole('switch', { name: '营业状态，当前打烊中' })).toBeVisible();
  expect(first).toMatchObject({ name: '老陈家 麻辣烫', isOpen: true });
  expect(second?.isOpen).toBe(false);

  // The login outlives the page, and so does the shop that was entered.
  await page.reload();
  await expect(merchant.tab('我的')).toBeVisible();
  await merchant.open('#qivmerchant://mine/feedback');
  await expect(page.getByRole('heading', { name: '意见反馈' })).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.getByLabel(second?.name ?? '', { exact: true })).toBeVisible();
});
