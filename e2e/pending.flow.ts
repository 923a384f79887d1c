import { yuan } from '../simulator/core/yuan';
import { type Complaint, refundTotal } from '../simulator/orders/complaint';
import { allLines, askForRefund, decideRefund } from '../simulator/orders/moneyBack';
import { isToMake, makeMeal, type Order, wantedAt } from '../simulator/orders/order';
import { phonesOf } from '../simulator/push/phones';
import { PATHS } from '../src/net/paths';
import { expect, Merchant, NOON, test } from './merchant';

test('refunds are decided one by one, and the amounts add up', async ({
  merchant,
  page,
  simulator,
}) => {
  const { orders } = simulator.orderBook();
  const waiting = orders.filter(isRefundAsked);
  const changeable = waiting.find(
    ({ complaint }) => !complaint.fixed && complaint.lines.length > 1,
  );
  const [all, refused, handedOn] = waiting.filter((order) => order !== changeable);
  if (!changeable || !all || !refused || !handedOn) throw new Error('Too few refunds wait.');
  const { complaint } = changeable;
  const [first] = complaint.lines;

  const open = ({ id }: Order) =>
    page.getByRole('button', { name: new RegExp(`^退款单详情，订单 ${id}`) }).click();

  await merchant.arrive();
  await merchant.tab('待处理').click();
  await expect(page.getByText(`当前待处理退款:${waiting.length}单`)).toBeVisible();
  await merchant.tab('订单列表').click();
  const late = orders.find((order) => !order.complaint && isOfToday(order.paidAt));
  if (!late) throw new Error('Everybody complained already.');
  const wish = { reason: '餐品撒漏', explanation: '', lines: allLines(late), fixed: false };
  askForRefund(late, wish, NOON);
  await merchant.tab('待处理').click();
  await expect(page.getByText(`当前待处理退款:${waiting.length + 1}单`)).toBeVisible();

  // A hurried second tap decides nothing.
  await open(all);
  await page.getByRole('button', { name: '同意用户退款申请' }).dblclick();
  await page.getByLabel('同意退款审批意见').fill('非常抱歉');
  await page.getByRole('button', { name: '确认同意退款' }).dblclick();
  await merchant.readTip('操作成功');
  expect(all.complaint.repaid?.amount).toBe(refundTotal(all.complaint.lines));

  await open(changeable);
  await merchant.press('修改退款商品与金额条件');
  await merchant.press(`${first?.title} 减少退款数量`);
  const rest = refundTotal(complaint.lines) - (first?.price ?? 0);
  await expect(page.getByLabel(`您将退款给用户，合计 ${yuan(rest)} 元`)).toBeVisible();
  await merchant.press('确认按修改条件退款');
  await merchant.press('确定');
  await merchant.readTip('操作成功');
  expect(complaint.repaid?.amount).toBe(rest);

  await open(refused);
  await merchant.press('拒绝用户退款申请');
  await merchant.press('确认拒绝退款');
  await merchant.readTip('已拒绝退款');
  expect(refused.complaint.state).toBe('refused');

  await open(handedOn);
  await merchant.press('移交平台审核此退款单');
  await merchant.press('确定');
  await merchant.readTip('操作成功');
  expect(handedOn.complaint.state).toBe('platform');
  await expect(page.getByRole('button', { name: /^退款单详情/ })).toHaveCount(
    waiting.length + 1 - 4,
  );
});

test('the meals are made until none waits, while more are ordered', async ({
  merchant,
  page,
  simulator,
}) => {
  const waiting = simulator.orderBook().orders.filter(isWaiting);
  const repaidInPart = waiting.find((order) => !order.complaint && order.goods.length > 1);
  if (!repaidInPart) throw new Error('No meal waits.');
  giveBackFirstGoods(repaidInPart);
  // Two pages of meals are enough.
  for (const order of waiting.filter((each) => each !== repaidInPart).slice(10)) {
    makeMeal(order, NOON);
  }

  await merchant.arrive();
  await merchant.tab('待处理').click();
  await page.getByRole('tab', { name: '待制作订单' }).click();
  const ready = page.getByRole('button', { name: /已出餐通知取餐$/ }).first();
  const nothingLeft = page.getByRole('img', { name: '今天暂无待制作订单' });
  for (let made = 0; ; made += 1) {
    await expect(ready.or(nothingLeft)).toBeVisible();
    if (await nothingLeft.isVisible()) break;
    if (made === 10) simulator.orderBook().arrive(5);
    await ready.click();
    await merchant.press('确定');
    await merchant.readTip('已出餐，已通知取餐');
  }
  expect(repaidInPart.mealMade).toBe(true);
  expect(simulator.orderBook().orders.filter(isWaiting)).toEqual([]);
});

test('a meal that one phone cancels leaves the other, and only that one is told', async ({
  merchant,
  browser,
  simulator,
}) => {
  const context = await browser.newContext();
  const other = new Merchant(await context.newPage(), merchant.url);
  await other.page.clock.install({ time: NOON });
  for (const phone of [merchant, other]) {
    await phone.arrive();
    await phone.tab('待处理').click();
    await phone.page.getByRole('tab', { name: '待制作订单' }).click();
  }
  await expect.poll(() => phonesOf(simulator).size).toBe(2);
  const cancel = merchant.page.getByRole('button', { name: /取消订单$/ }).first();
  const name = (await cancel.getAttribute('aria-label')) ?? '';
  const there = other.page.getByRole('button', { name });
  await expect(there).toBeVisible();

  await cancel.click();
  await merchant.press('我已沟通');
  await merchant.press('确认');
  await merchant.readTip('取消订单成功');
  await expect(there).toBeHidden();
  const receipts = simulator.log.filter(({ path }) => path.endsWith(PATHS.messageStatusSync));
  expect(receipts).toHaveLength(1);
  await context.close();
});

type RefundOrder = Order & { complaint: Complaint };

function isOfToday(moment: Date): boolean {
  return moment.toDateString() === NOON.toDateString();
}

function isRefundAsked(order: Order): order is RefundOrder {
  return order.complaint?.state === 'waiting' && isOfToday(order.paidAt);
}

/** Somebody wants this meal today, and did not get all the money back. */
function isWaiting(order: Order): boolean {
  const repaid = order.complaint?.repaid?.amount ?? 0;
  return isToMake(order) && isOfToday(wantedAt(order)) && repaid < refundTotal(allLines(order));
}

function giveBackFirstGoods(order: Order): void {
  const lines = allLines(order).slice(0, 1);
  const goods = lines.map(({ id, quantity, price }) => ({
    id: String(id),
    quantity,
    amount: quantity * price,
  }));
  const now = NOON;
  askForRefund(order, { reason: '不想要了', explanation: '', lines, fixed: false }, now);
  decideRefund(order, { handleType: '1', reply: '', goods }, now);
}
