import { dayFrom } from '../simulator/core/dayFrom';
import { dashDay } from '../simulator/core/stamp';
import { purchasesOf } from '../simulator/packages/purchases';
import { expect, NOON, test } from './merchant';

test('a promotion package is booked on free days and paid, and its days are taken', async ({
  merchant,
  page,
  simulator,
}) => {
  const start = dayFrom(NOON, 40);
  const day = page.getByRole('button', {
    name: new RegExp(`^${start.getMonth() + 1}月${start.getDate()}日`),
  });
  const openCalendar = async () => {
    await merchant.press('立即开通推广套餐');
    await merchant.press('选择生效日期');
    await day.first().scrollIntoViewIfNeeded();
  };

  await merchant.arrive();
  await merchant.tab('店铺运营').click();
  await page.getByRole('button', { name: /^店铺推广/ }).click();
  await merchant.press('开学季曝光套餐，查看详情与开通');
  await merchant.press('立即开通推广套餐');
  await merchant.readTip('您还没有勾选同意《新媒体推广服务协议》哦');
  await page.getByRole('checkbox').click();
  await openCalendar();
  await day.first().click();
  await merchant.press('确定');
  const ordered = purchasesOf(simulator.world.at()).length;
  simulator.next({ path: '/merchant/order/info', lost: true });
  await merchant.press('立即支付');

  await expect(page.getByText(/^支付剩余时间: 1[45]:/)).toBeVisible();
  simulator.next({ path: '/pay', answer: { errCode: -2 } });
  await merchant.press('立即支付');
  await merchant.readTip('已取消支付');
  await merchant.press('立即支付');
  await expect(page.getByText('支付成功')).toBeVisible();
  const [purchase, ...others] = purchasesOf(simulator.world.at());
  expect(others).toHaveLength(ordered);
  expect(purchase).toMatchObject({
    status: '1',
    start: dashDay(start),
    end: dashDay(dayFrom(start, 6)),
  });

  await merchant.press(`查看订单，订单号 ${purchase?.id}`);
  await expect(page.getByText(`订单号：${purchase?.id}`)).toBeVisible();
  await expect(page.getByText(`订单 ${purchase?.id} 去支付`)).toBeHidden();
  await page.keyboard.press('Escape');
  await merchant.press('开学季曝光套餐，查看详情与开通');
  await page.getByRole('checkbox').click();
  await openCalendar();
  await expect(day.first()).toBeDisabled();
});
