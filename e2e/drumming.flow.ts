import { purchasesOf } from '../simulator/packages/purchases';
import { PATHS } from '../src/net/paths';
import { expect, middleOf, test } from './merchant';

test.describe('a drumming finger answers nothing that it has not read', () => {
  for (const pause of [350, 900]) {
    test(`whether the money of an order goes back, every ${pause} ms`, async ({
      merchant,
      page,
    }) => {
      await merchant.arrive();
      await page
        .getByRole('button', { name: /取消订单$/ })
        .first()
        .click();
      await merchant.drum(page.getByRole('button', { name: '我已沟通' }), pause);
      await expect(page.getByRole('button', { name: '我再想想' })).toBeVisible();
    });
  }

  test('whether a package is paid for', async ({ merchant, page, simulator }) => {
    await merchant.arrive();
    await merchant.tab('店铺运营').click();
    await page.getByRole('button', { name: /^店铺推广/ }).click();
    await merchant.press('开学季曝光套餐，查看详情与开通');
    await page.getByRole('checkbox').click();
    await merchant.press('立即开通推广套餐');
    await merchant.press('选择生效日期');
    await page
      .getByRole('dialog')
      .getByRole('button', { name: /^\d+月\d+日/, disabled: false })
      .last()
      .click();
    const before = purchasesOf(simulator.world.at()).length;
    await merchant.drum(page.getByRole('button', { name: '确定', exact: true }));
    expect(purchasesOf(simulator.world.at())).toHaveLength(before);
  });

  test('which hours have come to stand where it took others out', async ({ merchant, page }) => {
    await merchant.arrive();
    await merchant.tab('我的').click();
    await merchant.press('店铺管理');
    await page.getByRole('button', { name: /^营业时段/ }).click();
    await merchant.press('新增营业时段');
    const removes = page.getByRole('button', { name: '删除此时段' });
    await expect(removes).toHaveCount(3);
    await merchant.drum(removes.first());
    await expect(removes).toHaveCount(2);
  });

  test('which tier of a group-buy goes, where it added one', async ({ merchant, page }) => {
    await merchant.arrive();
    await merchant.tab('店铺运营').click();
    await page.getByRole('button', { name: /^我的活动/ }).click();
    await merchant.press('多人拼团，提高销量');
    await merchant.press('点击创建活动');
    await merchant.drum(page.getByRole('button', { name: '添加档位' }), 900);
    await expect(page.getByLabel('第1档人数')).toHaveValue('2');
    await expect(page.getByLabel('第2档人数')).toBeVisible();
  });

  test('which city has come to stand where it chose a province', async ({ merchant, page }) => {
    await merchant.arrive();
    await merchant.tab('我的').click();
    await merchant.press('店铺管理');
    await page.getByRole('button', { name: /^所在区域/ }).click();
    await page.getByRole('button', { name: /^选择所在区域/ }).click();
    await merchant.drum(page.getByRole('button', { name: '广东省' }));
    await expect(page.getByRole('heading', { name: '请选择市' })).toBeVisible();
  });

  test('an order that was only just loaded where it tapped', async ({
    merchant,
    page,
    simulator,
  }) => {
    simulator.next({ path: PATHS.sdDetailOfOneDayList, delay: 500 });
    await merchant.arrive();
    await merchant.tab('店铺运营').click();
    const sales = page.getByRole('button', { name: /^营业额/ }).last();
    await sales.click({ trial: true });
    const place = await middleOf(sales);
    const order = page.getByRole('button', { name: /普通订单/ }).first();
    await merchant.holdClock();
    await merchant.tapAndWait(place, 900);
    await order.waitFor();
    await merchant.tapAndWait(place, 400);
    await page.clock.resume();
    await expect(order).toBeVisible();
  });

  test('but a switch, which stays where it is while a field comes and goes below', async ({
    merchant,
    page,
  }) => {
    await merchant.arrive();
    await merchant.tab('我的').click();
    await merchant.press('打印设置');
    const limits = page.getByRole('switch', { name: '限制备注打印字数' });
    await expect(limits).toBeChecked();
    await merchant.drum(limits);
    await expect(limits).not.toBeChecked();
  });

  test('a number of a meal, where the next digit counts at once', async ({ merchant, page }) => {
    await merchant.arrive();
    await merchant.tab('出餐').click();
    await page.getByLabel('9', { exact: true }).tap();
    await page.getByText('通知取餐', { exact: true }).last().click();
    await merchant.drum(page.getByRole('button', { name: '知道了' }));
    await page.getByLabel('7', { exact: true }).tap();
    await page.getByLabel('8', { exact: true }).tap();
    await expect(page.getByText('978', { exact: true })).toBeVisible();
  });

  test('why a customer could not be called, who types the next number', async ({
    merchant,
    page,
    simulator,
  }) => {
    const answer = { flag: 0, msg: '未找到该编号的订单' };
    simulator.next({ path: PATHS.notifyTake, delay: 500, answer });
    await merchant.arrive();
    await merchant.tab('出餐').click();
    const keyOf = (digit: string) => page.getByLabel(digit, { exact: true });
    const keys = await Promise.all([...'142536'].map((digit) => middleOf(keyOf(digit))));
    await merchant.holdClock();
    await keyOf('5').tap();
    await page.getByText('通知取餐', { exact: true }).last().click();
    for (const [index, key] of keys.entries()) {
      // The answer comes while the number is typed.
      if (index === 3) await page.getByRole('dialog').waitFor();
      await merchant.tapAndWait(key, 200);
    }
    await page.clock.resume();
    await merchant.readTip('未找到该编号的订单');
  });
});
