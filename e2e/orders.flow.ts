import type { Locator, Page } from '@playwright/test';
import { isFullyRepaid } from '../simulator/orders/moneyBack';
import type { Order } from '../simulator/orders/order';
import { PATHS } from '../src/net/paths';
import { expect, middleOf, test } from './merchant';

test('every waiting order comes into sight, while others are finished and more arrive', async ({
  merchant,
  page,
  simulator,
}) => {
  await merchant.arrive();
  await page.getByRole('tab', { name: '筛选 未完成' }).click();
  await printButtons(page).first().waitFor();

  const seen = new Set<string>();
  const waiting = () => simulator.orderBook().orders.filter(isWaitingTakeout);
  const before = waiting().map(({ id }) => id);
  await page.mouse.move(195, 500);
  while (!(await isAtEnd(page))) {
    for (const id of await shownOrders(page)) seen.add(id);
    // A customer took an order that the merchant has seen already.
    const taken = waiting().find(({ id }) => seen.has(id));
    if (taken && seen.size % 3 === 0) taken.status = 2002;
    if (seen.size % 5 === 0) simulator.orderBook().arrive(1);
    await page.mouse.wheel(0, 400);
    await page.waitForTimeout(30);
  }
  for (const id of await shownOrders(page)) seen.add(id);
  expect([...seen]).toEqual(expect.arrayContaining(before));
});

test('a ticket is printed, and an order cancelled once the customer knows', async ({
  merchant,
  page,
  simulator,
}) => {
  const order = simulator
    .orderBook()
    .orders.find((each) => isWaitingTakeout(each) && !each.complaint);
  if (!order) throw new Error('No order waits.');
  await merchant.arrive();
  await merchant.press(`订单 ${order.id} 打印小票`);
  await merchant.readTip('打印成功');
  expect(order.prints).toHaveLength(1);

  await merchant.press(`订单 ${order.id} 取消订单`);
  await merchant.press('我已沟通');
  await merchant.press('我再想想');
  expect(order.status).toBe(1001);
  await merchant.press(`订单 ${order.id} 取消订单`);
  await merchant.press('我已沟通');
  await merchant.press('确认');
  await merchant.readTip('取消订单成功');
  expect(order.status).toBe(9000);
  await printButtons(page).first().waitFor();
  expect(await shownOrders(page)).not.toContain(order.id);
});

test('a merchant far down the list keeps their place, whatever happens to the orders', async ({
  merchant,
  page,
  simulator,
}) => {
  simulator.orderBook().arrive(40);
  await merchant.arrive();
  await printButtons(page).first().waitFor();
  await page.mouse.move(195, 500);
  const middle = simulator.orderBook().orders.filter(isWaitingTakeout)[25];
  const print = page.getByRole('button', { name: `订单 ${middle?.id} 打印小票` });
  while (!(await print.isVisible())) {
    await page.mouse.wheel(0, 400);
    await page.waitForTimeout(30);
  }
  await print.scrollIntoViewIfNeeded();
  const place = await middleOf(print);
  const end = await endOfList(print);

  simulator.next({ path: PATHS.orderPrint, answer: { flag: 0, msg: '登录已失效' } });
  await print.click();
  await expect(page.getByText('打印失败')).toBeVisible();
  await merchant.readTip('登录已失效');

  simulator.orderBook().arrive(7);
  await merchant.tab('待处理').click();
  await merchant.tab('订单列表').click();
  const news = page.getByRole('button', { name: /个新订单$/ });
  await expect(news).toBeVisible();
  await expect.poll(async () => Math.abs((await middleOf(print)).y - place.y)).toBeLessThan(2);
  // It covers no button of an order.
  expect((await news.boundingBox())?.y).toBeGreaterThanOrEqual(end);
});

test('a guest is told that the meal is ready, and takes it', async ({
  merchant,
  page,
  simulator,
}) => {
  await merchant.arrive();
  await page.getByRole('tab', { name: '堂食点餐' }).click();
  await printButtons(page).first().waitFor();
  const [id] = await shownOrders(page);
  const order = simulator.orderBook().orders.find((each) => each.id === id);
  await merchant.press(`订单 ${id} 已出餐通知取餐`);
  await merchant.press('确定');
  await merchant.readTip('已出餐，已通知取餐');
  expect(order?.notifiedAt).toBeDefined();

  await page.getByRole('tab', { name: '筛选 待领取' }).click();
  await merchant.press(`订单 ${id} 标记取走`);
  await merchant.readTip('已标记取走');
  expect(order?.status).toBe(3001);
});

test('a 守苑人 brings an order to the door', async ({ merchant, page, simulator }) => {
  await merchant.arrive('13800138002');
  const delivered = page.getByRole('button', { name: /确认送达$/ }).first();
  const name = (await delivered.getAttribute('aria-label')) ?? '';
  await delivered.click();
  await merchant.readTip('确认送达成功');
  await expect(page.getByRole('button', { name })).toHaveCount(0);
  const groveShop = simulator.world.shops.find(({ groveKeeper }) => groveKeeper);
  const { orders } = simulator.orderBook(groveShop?.id);
  expect(orders.find(({ id }) => name.includes(id))?.status).toBe(2002);
});

test('a pulled list shows new orders, or says that it could not ask for them', async ({
  merchant,
  page,
  simulator,
}) => {
  await merchant.arrive();
  await printButtons(page).first().waitFor();
  simulator.orderBook().arrive(5);
  const newest = simulator.orderBook().orders.find(isWaitingTakeout);
  // Whichever load comes first: the list may still be reading its next page.
  const lists = `**${PATHS.orderList}?*`;
  await page.route(lists, (route) => route.fulfill({ json: { flag: 0, msg: '系统繁忙' } }));
  await page.getByRole('button', { name: '刷新列表' }).press('Enter');
  const retry = page.getByRole('button', { name: '加载失败，点击重试' });
  await retry.waitFor();
  await page.unroute(lists);
  await retry.click();
  await expect(page.getByText(`订单号：${newest?.id}`)).toBeInViewport();
});

function isWaitingTakeout(order: Order): boolean {
  return order.kind !== 3 && order.status === 1001 && !isFullyRepaid(order);
}

/** Down to where one sees the rows of the list that holds a button. */
function endOfList(button: Locator): Promise<number> {
  return button.evaluate((element) => {
    let list: Element | null = element;
    while (list && !/auto|scroll/.test(getComputedStyle(list).overflowY)) list = list.parentElement;
    return list?.getBoundingClientRect().bottom ?? Number.NaN;
  });
}

function isAtEnd(page: Page): Promise<boolean> {
  return page
    .getByText('没有更多了')
    .evaluateAll((ends) => ends.some((end) => end.getBoundingClientRect().top < innerHeight));
}

function printButtons(page: Page) {
  return page.getByRole('button', { name: /打印小票$/ });
}

/** The ids of the orders whose cards are drawn, from the top. */
async function shownOrders(page: Page): Promise<string[]> {
  const names = await printButtons(page).evaluateAll((buttons) =>
    buttons.map((button) => button.getAttribute('aria-label') ?? ''),
  );
  return names.map((name) => name.split(' ')[1] ?? '');
}
