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

test('while nobody knows how a payment ended, none for days that overlap begins unasked', async ({
  merchant,
  page,
  simulator,
}) => {
  const book = async (from: number) => {
    const start = dayFrom(NOON, from);
    await merchant.press('开学季曝光套餐，查看详情与开通');
    await page.getByRole('checkbox').click();
    await merchant.press('立即开通推广套餐');
    await merchant.press('选择生效日期');
    const name = new RegExp(`^${start.getMonth() + 1}月${start.getDate()}日`);
    await page.getByRole('button', { name }).first().click();
    await merchant.press('确定');
    await merchant.press('立即支付');
    await expect(page.getByText(/^支付剩余时间/)).toBeVisible();
    await merchant.press('立即支付');
  };

  await merchant.arrive();
  await merchant.tab('店铺运营').click();
  await page.getByRole('button', { name: /^店铺推广/ }).click();
  simulator.next({ path: '/pay', cut: true });
  await book(40);
  await merchant.readTip('微信没有回应');
  const [first] = purchasesOf(simulator.world.at());
  await page.keyboard.press('Escape');
  await page.keyboard.press('Escape');

  await book(43);
  await expect(
    page.getByText(`上次支付（${first?.start}至${first?.end}）的结果还在确认中`),
  ).toBeVisible();
  await merchant.press('稍候');
  if (first) first.status = '1';
  await merchant.press('立即支付');
  await merchant.readTip(`${first?.start}至${first?.end}已购买该套餐，请勿重复支付`);
  expect(purchasesOf(simulator.world.at()).filter(({ status }) => status === '0')).toHaveLength(1);
});
