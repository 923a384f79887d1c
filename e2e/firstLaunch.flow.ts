import { expect, test } from './merchant';

test('nothing is asked of anybody before the merchant agrees', async ({
  merchant,
  page,
  simulator,
}) => {
  await merchant.open();
  await page.getByText('《禾嘉乐用户服务协议》').click();
  await expect(page.getByText('禾嘉乐用户服务协议', { exact: true })).toBeVisible();
  await page.getByRole('button', { name: '返回' }).click();
  await expect(page.getByText('服务协议与隐私政策')).toBeVisible();
  expect(simulator.log).toEqual([]);

  await merchant.agree();
  await merchant.logIn();
  await page.reload();
  await expect(merchant.tab('订单列表')).toBeVisible();
});

test('a merchant who refuses leaves the app and is asked again next time', async ({
  merchant,
  page,
}) => {
  await merchant.open();
  await page.getByRole('button', { name: '拒绝' }).click();
  await page.getByRole('link', { name: '重新打开' }).click();
  await expect(page.getByText('服务协议与隐私政策')).toBeVisible();
});

test('a merchant walks through the tabs, logs out and in again', async ({ merchant, page }) => {
  await merchant.arrive();
  for (const name of ['待处理', '店铺运营', '出餐', '我的']) {
    await merchant.tab(name).click();
    await expect(merchant.tab(name)).toHaveAttribute('aria-selected', 'true');
  }
  await merchant.press('设置');
  await merchant.press('退出登录');
  await page.getByRole('button', { name: '确定' }).click();
  await merchant.logIn();
});
