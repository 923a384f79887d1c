import { expect, test } from './merchant';

test("the browser's back button is the back key", async ({ merchant, page }) => {
  await merchant.arrive();
  await page.getByText('订单查询', { exact: true }).click();
  await expect(page.getByRole('button', { name: '返回' })).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('button', { name: '返回' })).toBeHidden();
  await page.goBack();
  await expect(page.getByText('再按一次退出应用')).toBeVisible();
  await page.goBack();
  await expect(page.getByText('已退出应用')).toBeVisible();
});

test('a list pulled down from its top loads anew', async ({ merchant, page, simulator }) => {
  await merchant.arrive();
  const loads = () => simulator.log.filter(({ path }) => path.endsWith('/order/list')).length;
  await expect.poll(loads).toBeGreaterThan(0);
  await page.waitForLoadState('networkidle');
  const before = loads();

  await page.mouse.move(195, 250);
  await page.mouse.down();
  await page.mouse.move(195, 300, { steps: 4 });
  await page.mouse.move(195, 420, { steps: 4 });
  await expect(page.getByText('松开刷新')).toBeVisible();
  await page.mouse.up();
  await expect.poll(loads).toBeGreaterThan(before);
});

test('a page in the app hands its video to a player of its own', async ({ merchant, page }) => {
  await merchant.open();
  await page.getByText('《禾嘉乐用户服务协议》').click();
  const player = page.context().waitForEvent('page');
  await page.frameLocator('iframe').getByRole('link', { name: '开店视频讲解' }).click();
  expect((await player).url()).toContain('/h5/theme/v1/h5/protocol/video/');
});
