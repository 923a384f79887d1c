import { isOpen } from '../simulator/orders/order';
import { expect, test } from './merchant';

test('a meal that is handed over at the counter is gone from the pick-up screen', async ({
  merchant,
  page,
  simulator,
}) => {
  const order = simulator
    .orderBook()
    .orders.find((each) => each.kind === 1 && isOpen(each) && !each.bookedFor && !each.complaint);
  if (!order) throw new Error('Nobody comes for a meal.');
  const number = page.getByRole('button', { name: `取餐号 ${order.shortNum}`, exact: true });

  await merchant.arrive();
  await merchant.tab('店铺运营').click();
  await merchant.press('取餐大屏');
  await expect(number).toBeVisible();
  await page.keyboard.press('Escape');

  await merchant.press('订单核销');
  await merchant.press('扫一扫验证取餐');
  await merchant.press('同意并授权');
  await merchant.press('手动输入取餐码');
  const code = page.getByLabel('取餐码或订单二维码内容');
  await code.fill('nobody');
  await merchant.press('查询订单');
  await merchant.readTip('未查询到该订单');
  await code.fill(order.id);
  await merchant.press('查询订单');
  await merchant.press(`订单 ${order.id} 确认取餐`);
  await expect(page.getByText('订单已由商家完成取餐验证')).toBeVisible();
  expect(order.handover).toMatchObject({ by: 'shop', confirmType: '0' });

  await page.keyboard.press('Escape');
  await expect(page.getByRole('heading', { name: '堂食/自提订单核销' })).toBeVisible();
  await merchant.press('返回');
  await merchant.press('取餐大屏');
  await expect(page.getByRole('button', { name: /^取餐号/ }).first()).toBeVisible();
  await expect(number).toBeHidden();
  await page.getByRole('tab', { name: '取餐大屏 已取餐' }).click();
  await expect(number).toBeVisible();
});

test('beside another app, in a third of the screen, a customer is called and the tabs stay in reach', async ({
  merchant,
  page,
}) => {
  await page.setViewportSize({ width: 390, height: 300 });
  await merchant.arrive();
  await merchant.tab('出餐').click();
  for (const digit of '999') await page.getByLabel(digit, { exact: true }).click();
  await page.getByText('通知取餐', { exact: true }).last().click();
  await merchant.readTip('未找到该编号的订单，请核对后重试');
  await merchant.tab('订单列表').click();
  await expect(merchant.tab('订单列表')).toHaveAttribute('aria-selected', 'true');
});
