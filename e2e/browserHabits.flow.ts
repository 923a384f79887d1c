import { expect, type Merchant, middleOf, test } from './merchant';

test("the browser's back button is the back key", async ({ merchant, page }) => {
  await merchant.arrive();
  await page.getByText('订单查询', { exact: true }).click();
  await expect(page.getByRole('button', { name: '返回' })).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('button', { name: '返回' })).toBeHidden();
  // The second press must come soon.
  await merchant.holdClock();
  await page.goBack();
  await expect(page.getByText('再按一次退出应用')).toBeVisible();
  await page.goBack();
  await expect(page.getByText('已退出应用')).toBeVisible();
});

test('a list pulled down from its top loads anew', async ({ merchant, page, simulator }) => {
  await merchant.arrive();
  // The pull begins where a click would reach the first order.
  const details = page.getByRole('button', { name: /商品详情$/ }).first();
  await details.click({ trial: true });
  const { x, y } = await middleOf(details);
  simulator.orderBook().arrive(5);
  const newest = simulator.orderBook().orders.find(({ kind }) => kind !== 3);
  await page.mouse.move(x, y);
  await page.mouse.down();
  await page.mouse.move(x, y + 50, { steps: 4 });
  await page.mouse.move(x, y + 170, { steps: 4 });
  await expect(page.getByText('松开刷新')).toBeVisible();
  await page.mouse.up();
  await expect(page.getByText(`订单号：${newest?.id}`)).toBeVisible();
});

test('a page in the app hands its video to a player of its own', async ({ merchant, page }) => {
  await merchant.open();
  await page.getByText('《禾嘉乐用户服务协议》').click();
  const link = page.frameLocator('iframe').getByRole('link', { name: '开店视频讲解' });
  await link.waitFor();
  // Its scripts answer the press.
  await expect(page.getByLabel('网页加载中')).toBeHidden();
  const player = page.context().waitForEvent('page');
  // The first clicks on a frame that has just come may reach the page around it.
  await link.press('Enter');
  expect((await player).url()).toContain('/h5/theme/v1/h5/protocol/video/');
});

test('the enter key logs in, and the Tab key stays on the page that is open', async ({
  merchant,
  page,
}) => {
  await arriveByKeyboard(merchant);

  await merchant.press('订单查询');
  await page.getByPlaceholder('请输入电话').focus();
  await page.keyboard.press('Tab');
  await expect(page.getByRole('button', { name: '按条件查询订单' })).toBeFocused();
  await page.keyboard.press('Tab');
  await page.keyboard.press('Tab');
  await expect(page.getByRole('button', { name: '返回' })).toBeFocused();
});

test('a wide window shows the app and its dialogs at the width of a phone', async ({
  merchant,
  page,
}) => {
  await page.setViewportSize({ width: 1280, height: 800 });
  await merchant.arrive();
  const column = { x: 425, width: 430 };
  await merchant.press('选择日期');
  expect(await page.getByRole('dialog', { name: '选择日期' }).boundingBox()).toMatchObject(column);
  await page.keyboard.press('Escape');
  await merchant.tab('出餐').click();
  expect((await page.getByLabel('9', { exact: true }).boundingBox())?.width).toBeLessThan(110);
});

test('a page whose code did not arrive comes at the next try', async ({ merchant, page }) => {
  await page.route(/\/AppRoot-/, (route) => route.abort(), { times: 2 });
  await arriveByKeyboard(merchant);
  await merchant.press('重试');
  await expect(merchant.tab('订单列表')).toBeVisible();
});

test('a dialog that one has just opened can be answered at once', async ({ merchant, page }) => {
  await merchant.arrive();
  const cancel = page.getByRole('button', { name: /取消订单$/ }).first();
  await cancel.click({ trial: true });
  // What comes long after a press may be a surprise.
  await merchant.holdClock();
  await merchant.tapAndWait(await middleOf(cancel), 50);
  await merchant.tapAndWait(await middleOf(page.getByRole('button', { name: '我已沟通' })), 50);
  await expect(page.getByRole('button', { name: '我再想想' })).toBeVisible();
});

test('a second tab of the browser follows into the shop that was entered', async ({
  merchant,
  page,
  context,
}) => {
  await merchant.arrive();
  const second = await context.newPage();
  await second.goto(merchant.url);
  await expect(second.getByText('老陈家麻辣香锅（东区食堂店）')).toBeVisible();
  await page.bringToFront();
  await merchant.tab('我的').click();
  await merchant.press('切换店铺');
  await page.getByRole('button', { name: /^进入店铺/ }).click();
  await expect(second.getByText('老陈家盖浇饭（西门店）')).toBeVisible();
});

test('who has searched with the enter key comes back to the form, and no keyboard opens over it', async ({
  merchant,
  page,
}) => {
  await merchant.arrive();
  await merchant.press('订单查询');
  await page.getByPlaceholder('请输入电话').press('Enter');
  await expect(page.getByText('查询结果', { exact: true })).toBeVisible();
  await page.getByRole('button', { name: '返回' }).last().click();
  await expect(page.getByRole('heading', { name: '订单查询' })).toBeFocused();
});

test('a screen reader goes on from the title of a page, and then from what has opened it', async ({
  merchant,
  page,
}) => {
  await merchant.arrive();
  await page.getByRole('button', { name: /^消息中心/ }).click();
  await expect(page.getByRole('heading', { name: '消息' })).toBeFocused();
  const notice = page.getByRole('button', { name: /系统升级/ });
  await notice.click();
  await expect(page.getByRole('heading', { name: '通知详情' })).toBeFocused();
  await merchant.press('返回');
  await expect(notice).toBeFocused();
});

test('who steers by the Tab key keeps their place while a button is busy, and after dialogs', async ({
  merchant,
  page,
}) => {
  await merchant.arrive();
  const print = page.getByRole('button', { name: /打印小票$/ }).first();
  await print.focus();
  await page.keyboard.press('Enter');
  await expect(page.getByRole('button', { name: '知道了' })).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(print).toBeFocused();

  // The second of two questions has the focus on its way out, not on what it would do.
  await page
    .getByRole('button', { name: /取消订单$/ })
    .first()
    .focus();
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: '我已沟通' }).press('Enter');
  const wayOut = page.getByRole('button', { name: '我再想想' });
  await expect(wayOut).toBeFocused();
  await page.clock.runFor(200);
  await expect(wayOut).toBeFocused();
});

async function arriveByKeyboard(merchant: Merchant) {
  const { page } = merchant;
  await merchant.open();
  await merchant.agree();
  await page.getByPlaceholder('请输入手机号').fill('13800138000');
  await page.getByPlaceholder('请输入密码').fill('abc123');
  await page.keyboard.press('Enter');
  await merchant.press('同意并继续');
}
