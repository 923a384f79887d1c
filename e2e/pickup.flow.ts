import { isOpen } from '../simulator/orders/order';
import { expect, middleOf, NOON, test } from './merchant';

test('customers come for their meals by the number on the ticket, or from the list', async ({
  merchant,
  page,
  simulator,
}) => {
  const { orders } = simulator.orderBook();
  const [next, later] = orders.filter(
    (order) =>
      order.kind !== 0 &&
      isOpen(order) &&
      !order.notifiedAt &&
      !order.bookedFor &&
      order.paidAt.toDateString() === NOON.toDateString(),
  );
  if (!next || !later) throw new Error('Too few customers wait.');
  const type = async (number: string) => {
    for (const digit of number) await page.getByLabel(digit, { exact: true }).click();
  };

  await merchant.arrive();
  await merchant.tab('出餐').click();
  await type('9998');
  await merchant.press('通知取餐，将使用订单短号 9998');
  await merchant.readTip('未找到该编号的订单，请核对后重试');
  for (const _ of '9998') await page.getByLabel('删除', { exact: true }).click();

  await type(String(next.shortNum));
  await merchant.press(`通知取餐，将使用订单短号 ${next.shortNum}`);
  // The next number is typed as soon as the tip is put away: a lost digit would call somebody else.
  const digits = [...'127'].map((digit) => middleOf(page.getByLabel(digit, { exact: true })));
  const keys = await Promise.all(digits);
  // No key lies under the answer, so that no tap there is held back, and a second one on 知道了 types nothing.
  const { y: end } = await middleOf(page.getByRole('button', { name: '知道了' }));
  expect(end).toBeLessThan(Math.min(...keys.map(({ y }) => y)) - 75);
  await merchant.readTip('通知用户取餐成功');
  for (const { x, y } of keys) await page.mouse.click(x, y);
  await expect(page.getByLabel('订单短号，127')).toBeVisible();
  expect(next.notifiedAt).toBeDefined();

  await merchant.press('今日订单');
  await expect(page.getByRole('button', { name: `订单 ${next.id} 已通知取餐` })).toBeDisabled();
  await merchant.press(`订单 ${later.id} 通知用户取餐`);
  await merchant.readTip('通知用户取餐成功');
  await expect(page.getByRole('button', { name: `订单 ${later.id} 已通知取餐` })).toBeDisabled();
  expect(later.notifiedAt).toBeDefined();

  await page.keyboard.press('Escape');
  await expect(page.getByLabel('订单短号，127')).toBeVisible();
});
