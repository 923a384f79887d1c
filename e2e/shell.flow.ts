import { expect, middleOf, test } from './merchant';

test("one of the app's own links opens its page, from the address bar too", async ({
  merchant,
  page,
}) => {
  await merchant.arrive();
  await page.getByText('订单查询', { exact: true }).click();
  await merchant.open('#qivmerchant://mine/printer');
  await expect(page.getByRole('heading', { name: '打印设置' })).toBeVisible();
  await expect(merchant.tab('订单列表')).toBeHidden();

  // A page that is open in the order tab hides the tab bar there, not in other tabs.
  await page.keyboard.press('Escape');
  await expect(merchant.tab('我的')).toHaveAttribute('aria-selected', 'true');
  await page.reload();
  await expect(merchant.tab('订单列表')).toHaveAttribute('aria-selected', 'true');
});

test('a new merchant goes from task to task until the shop can open', async ({
  merchant,
  page,
}) => {
  const task = page.getByRole('button', { name: /^结算账户/ });
  await merchant.arrive('13800138015');
  // The shell below the hub is hidden from screen readers.
  await expect(merchant.tab('订单列表')).toBeHidden();
  await task.click();
  await expect(page.getByRole('heading', { name: '结算统计' })).toBeVisible();
  await expect(merchant.tab('订单列表')).toBeHidden();

  await page.keyboard.press('Escape');
  await expect(task).toBeVisible();
});

test('the back key leaves alone what cannot be seen', async ({ merchant, page }) => {
  await merchant.arrive();
  await merchant.press('订单查询');
  await page.getByPlaceholder('请输入电话').fill('1380');
  await merchant.open('#qivmerchant://mine/printer');
  await expect(page.getByRole('heading', { name: '打印设置' })).toBeVisible();
  await page.keyboard.press('Escape');
  await page.keyboard.press('Escape');
  await expect(page.getByText('再按一次退出应用')).toBeVisible();
  await merchant.tab('订单列表').click();
  await expect(page.getByPlaceholder('请输入电话')).toHaveValue('1380');
});

test('the message button moves out of the way and opens the messages', async ({
  merchant,
  page,
}) => {
  await merchant.arrive();
  const button = page.getByRole('button', { name: /^消息中心/ });
  const order = page.getByRole('button', { name: /打印小票$/ }).first();
  const { y } = await middleOf(order);
  await merchant.swipe(button, { x: -300, y: -300 });
  await expect.poll(async () => (await button.boundingBox())?.x).toBe(14);
  expect(await middleOf(order)).toMatchObject({ y });

  await button.click();
  await expect(page.getByRole('heading', { name: '消息' })).toBeVisible();
});
