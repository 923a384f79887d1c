import type { Page } from '@playwright/test';
import { menuOf, sizesOnSale } from '../simulator/goods/menu';
import { promotionsOf } from '../simulator/promotions/promotionBook';
import { expect, type Merchant, test } from './merchant';

const CANTEEN = 1068310;

test('a 满减 is made in a minute, makes the next order cheaper, and is ended', async ({
  merchant,
  page,
  simulator,
}) => {
  await merchant.arrive('13800138001');
  await openMyActivities(merchant, page);
  await merchant.press('店铺满减，商家必设活动');
  await merchant.press('点击创建活动');
  await page.getByLabel('活动名称').fill('午市满减');
  await pickTime(merchant, page, '活动开始时间');
  await pickTime(merchant, page, '活动结束时间', '2099-12-31');
  await page.getByLabel('第1档门槛额').fill('5');
  await page.getByLabel('第1档减免额').fill('2');
  await page.getByRole('checkbox', { name: '我已阅读并同意' }).click();
  await merchant.press('确认创建');
  await merchant.press('确定');
  await merchant.press('查看已创建活动');
  // It stands on the detail, and behind it in the list.
  await expect(page.getByText('已开始').last()).toBeVisible();

  const [order] = simulator.orderBook(CANTEEN).arrive(1);
  await merchant.press('返回');
  await merchant.press('返回');
  await merchant.tab('订单列表').click();
  await merchant.press(`订单 ${order?.id} 商品详情`);
  await expect(page.getByText('午市满减 已优惠2.00元')).toBeVisible();
  await page.keyboard.press('Escape');

  await openMyActivities(merchant, page);
  await page.getByRole('tab', { name: '已创建的活动' }).click();
  await page.getByRole('tab', { name: '进行中' }).click();
  await page.getByRole('button', { name: /^午市满减/ }).click();
  await merchant.press('废除活动');
  await merchant.press('确定');
  await merchant.readTip('废除成功');
  const [made] = promotionsOf(simulator.world.at(CANTEEN));
  expect(made).toMatchObject({ name: '午市满减', isAbandoned: true, uses: [{ off: 200 }] });
  await page.getByRole('tab', { name: '已结束' }).click();
  await expect(page.getByRole('button', { name: /^午市满减/ })).toBeVisible();
});

test('two dishes get a special price; the one that is sold out is taken out in one tap', async ({
  merchant,
  page,
  simulator,
}) => {
  const [first, second] = menuOf(simulator.world.at(CANTEEN)).dishes.filter(
    (dish) => sizesOnSale(dish).length > 0,
  );
  if (!first || !second) throw new Error('The canteen sells too little.');

  await merchant.arrive('13800138001');
  await openMyActivities(merchant, page);
  await merchant.press('限时促销，促进新老顾客下单');
  await merchant.press('点击创建活动');
  await page.getByLabel('活动名称').fill('午市特价');
  await pickTime(merchant, page, '活动开始时间');
  await pickTime(merchant, page, '活动结束时间', '2099-12-31');
  await merchant.press('+ 选择商品');
  for (const { name } of [first, second]) {
    await page.getByLabel('搜索商品').fill(name);
    await page.getByRole('checkbox', { name, exact: true }).click();
  }
  await merchant.press('选好了');
  await merchant.press('批量设置');
  await page.getByLabel('优惠力度').fill('1.5');
  await merchant.press('确定批量设置');
  await page.getByRole('checkbox', { name: '我已阅读并同意' }).click();

  for (const size of second.sizes) size.isSoldOut = true;
  await merchant.press('确认创建');
  await merchant.press('确定');
  await expect(page.getByText(/移除后请重新提交/)).toContainText(second.name);
  await merchant.press('移除');
  await expect(page.getByRole('button', { name: '删除商品' })).toHaveCount(1);
  await merchant.press('确认创建');
  await merchant.press('确定');
  await merchant.press('查看已创建活动');
  await expect(page.getByText('已开始').last()).toBeVisible();
  const [made] = promotionsOf(simulator.world.at(CANTEEN));
  expect(made).toMatchObject({
    name: '午市特价',
    body: { goods_list: [{ goods_id: String(first.sizes[0]?.code), discount: 1.5 }] },
  });
});

test('a group-buy that is to come is changed, and comes to the top of its list', async ({
  merchant,
  page,
  simulator,
}) => {
  await merchant.arrive();
  await openMyActivities(merchant, page);
  await page.getByRole('tab', { name: '已创建的活动' }).click();
  await page.getByRole('button', { name: /^周末拼团/ }).click();
  await merchant.press('编辑活动');
  await page.getByLabel('活动名称').fill('周末大团');
  await page.getByRole('checkbox', { name: '我已阅读并同意' }).click();
  await merchant.press('保存');
  await merchant.press('确定');
  await merchant.press('返回首页');
  await page.getByRole('tab', { name: '已创建的活动' }).click();
  await expect(page.getByRole('button', { name: /^周末大团/ })).toBeVisible();
  await expect(page.getByRole('button', { name: /^周末拼团/ })).toBeHidden();
  expect(promotionsOf(simulator.world.at())[0]).toMatchObject({ name: '周末大团', type: '12' });
});

async function openMyActivities(merchant: Merchant, page: Page) {
  await merchant.tab('店铺运营').click();
  await page.getByText('我的活动').click();
}

/** On the calendar and then on the wheel, where the time stands that it is now. */
async function pickTime(merchant: Merchant, page: Page, name: string, day?: string) {
  await merchant.press(name);
  if (day) await page.getByRole('textbox', { name: '日期', exact: true }).fill(day);
  await merchant.press('确定');
  await expect(page.getByRole('textbox', { name: '日期', exact: true })).toBeHidden();
  await merchant.press('确定');
}
