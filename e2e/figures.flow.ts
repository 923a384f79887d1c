import { dayOf } from '../simulator/core/stamp';
import { yuan } from '../simulator/core/yuan';
import { orderBookOf } from '../simulator/orders/orderBook';
import { moneyOf } from '../simulator/orders/orderMoney';
import { sumUp } from '../simulator/settlement/ledger';
import { expect, test } from './merchant';

test('the figures of one refund agree everywhere', async ({ merchant, page, simulator }) => {
  const book = orderBookOf(simulator.world.at());
  const today = dayOf(simulator.world.now());
  const sums = () => sumUp(book.paidBetween(today, today));
  const order = book.orders.find(
    ({ complaint, paidAt }) => complaint?.state === 'waiting' && dayOf(paidAt) === today,
  );
  if (!order) throw new Error('No refund waits.');
  const button = (name: string | RegExp) => page.getByRole('button', { name });

  await merchant.arrive();
  await merchant.tab('店铺运营').click();
  const before = sums();
  await expect(button(`实收 ${yuan(before.income)} 元`)).toBeVisible();

  await merchant.tab('待处理').click();
  await button(new RegExp(`^退款单详情，订单 ${order.id}`)).click();
  await merchant.press('同意用户退款申请');
  await page.getByLabel('同意退款审批意见').fill('非常抱歉');
  await merchant.press('确认同意退款');
  await merchant.readTip('操作成功');

  const { income, turnover, deducted, refunded } = sums();
  const cost = moneyOf(order).deducted;
  expect(deducted).toBe(before.deducted + cost);
  expect(income).toBe(before.income - cost);

  await merchant.tab('店铺运营').click();
  await button(`退款扣减 ${yuan(deducted)} 元`).click();
  const refund = button(new RegExp(`${order.id}.*-${yuan(cost)}`, 's'));
  await expect(page.getByText(yuan(deducted), { exact: true }).last()).toBeVisible();
  await refund.click();
  await expect(page.getByText(`-¥${yuan(cost)}`, { exact: true }).first()).toBeVisible();
  await page.keyboard.press('Escape');
  await page.keyboard.press('Escape');

  await merchant.press('结算统计');
  await expect(button(`今日预计收入 ${yuan(income)}`)).toBeVisible();
  const sales = `订单退款 ${refunded.length} 单，金额 ${yuan(deducted)}`;
  await expect(button(sales)).toBeVisible();
  await button(`今日预计收入 ${yuan(income)}`).click();
  await expect(page.getByText(yuan(turnover), { exact: true }).last()).toBeVisible();
  await page.keyboard.press('Escape');
  await page.keyboard.press('Escape');

  await merchant.press('营业数据');
  await merchant.press('营业统计 退款统计');
  await expect(page.getByText(`${yuan(deducted)}元`)).toBeVisible();
});
