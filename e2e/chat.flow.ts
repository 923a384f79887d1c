import type { Page } from '@playwright/test';
import { chatBookOf } from '../simulator/chat/chatBook';
import { chatLineOf } from '../simulator/chat/chatLine';
import { noticesOf } from '../simulator/push/notices';
import { expect, type Merchant, middleOf, test } from './merchant';

test('a shop and its customer chat through a lunch on a bad line, and nothing is lost or sent twice', async ({
  merchant,
  page,
  browser,
  simulator,
}) => {
  await merchant.arrive();
  const [order] = simulator.orderBook().orders;
  if (!order) throw new Error('Nobody has ordered.');
  // In a window of its own: a browser lets what it does not show sleep.
  const customer = await browser.newPage();
  await customer.goto(`${merchant.url}services/customer/chat?orderId=${order.id}`);
  const write = async (text: string) => {
    await customer.getByPlaceholder('对商家说').fill(text);
    await customer.getByRole('button', { name: '发送' }).click();
  };
  const heard = (text: string) => customer.getByRole('listitem').filter({ hasText: text });
  /** In the chat: the list below it shows the last message, too, a moment later. */
  const said = (text: string) => page.getByLabel(`我：${text}`, { exact: true });

  const unread = messageCount(page);
  // Notices and chats arrive one after the other.
  const place = simulator.world.at();
  const notices = noticesOf(place).filter(({ isRead }) => !isRead).length;
  const before = chatBookOf(place).chats.reduce((sum, chat) => sum + chat.unread, notices);
  await expect.poll(unread).toBe(before);
  await write('少放辣');
  await expect.poll(unread).toBe(before + 1);
  await openChats(merchant);
  await page.getByRole('button', { name: new RegExp(`#${order.id}.*少放辣`) }).click();
  await expect(page.getByText('少放辣').last()).toBeVisible();

  // A slow line: the answer stands there meanwhile, and one can write on.
  simulator.next({ path: '/kit/message', delay: 3000 });
  const field = page.getByPlaceholder('发条消息 …');
  await say(merchant, '好的，微辣');
  await expect(said('好的，微辣')).toBeVisible();
  await field.fill('马上');
  await expect(heard('好的，微辣')).toHaveCount(1);
  await expect(field).toHaveValue('马上');

  // A lost one: what may have arrived stays there as failed, is sent again, and arrives once.
  simulator.next({ path: '/kit/message', times: 2, lost: true });
  await say(merchant, '还有五分钟');
  await merchant.readTip('网络异常，请检查网络后重试');
  await expect(field).toHaveValue('');
  await merchant.press('发送失败，重发：还有五分钟');
  await expect(page.getByRole('button', { name: /^发送失败/ })).toHaveCount(0);
  await expect(said('还有五分钟')).toHaveCount(1);
  await expect(heard('还有五分钟')).toHaveCount(1);

  // A photo travels as large as one can read it, whatever the phone took.
  const chooser = page.waitForEvent('filechooser');
  await merchant.press('发送图片');
  await (await chooser).setFiles({
    name: 'counter.png',
    mimeType: 'image/png',
    buffer: await pictureOf(page, 5000),
  });
  const photo = customer.getByAltText('图片');
  await expect
    .poll(() => photo.evaluate((image: HTMLImageElement) => image.naturalWidth))
    .toBe(2500);

  // The other shop opens, whose signature has expired by then: it knows nothing of this customer.
  await merchant.press('返回');
  await merchant.press('关闭');
  simulator.next({ path: '/kit/login', answer: { code: 70001, message: 'UserSig expired' } });
  await switchShop(merchant);
  await openChats(merchant);
  await expect(page.getByText('顾客会话 · 按订单聚合')).toBeVisible();
  await expect(page.getByText(`#${order.id}`)).toHaveCount(0);
  await write('到了');
  const own = simulator.world.shops[1];
  chatBookOf(simulator.world.at(own?.id)).receive({ text: '米饭多一点' });
  await page.getByRole('button', { name: /米饭多一点/ }).click();
  await say(merchant, '收到');
  await expect
    .poll(() => chatLineOf({ world: simulator.world }).messages.at(-1))
    .toMatchObject({ from: `merchant_${own?.id}`, payload: { text: '收到' } });
  await expect(heard('收到')).toHaveCount(0);

  const { messages } = chatBookOf(place).find(order.id);
  expect(messages.map(({ content }) => content)).toEqual([
    '少放辣',
    '好的，微辣',
    '还有五分钟',
    expect.stringMatching(/^http/),
    '到了',
  ]);
  // It would go on asking for messages, also in the next flow.
  await customer.close();
});

test('who aims at a customer opens no chat of another who writes just then', async ({
  merchant,
  page,
  simulator,
}) => {
  await merchant.arrive();
  await openChats(merchant);
  const uppermost = page.getByRole('button', { name: /订单 #/ }).nth(1);
  const place = await middleOf(uppermost);
  await merchant.holdClock();
  chatBookOf(simulator.world.at()).receive({ text: '在吗' });
  await expect(async () => {
    await page.clock.runFor(100);
    await expect(uppermost).toContainText('在吗', { timeout: 10 });
  }).toPass({ intervals: [20] });
  await merchant.tapAndWait(place, 600);
  await expect(page.getByPlaceholder('发条消息 …')).toHaveCount(0);
  await merchant.tapAndWait(place, 600);
  await expect(page.getByPlaceholder('发条消息 …')).toBeVisible();
});

async function pictureOf(page: Page, width: number): Promise<Buffer> {
  const url = await page.evaluate((size) => {
    const canvas = Object.assign(document.createElement('canvas'), { width: size, height: 100 });
    return canvas.toDataURL();
  }, width);
  return Buffer.from(url.split(',')[1] ?? '', 'base64');
}

/** What the round button counts. */
function messageCount(page: Page): () => Promise<number> {
  return async () => {
    const label = await page.getByRole('button', { name: /^消息中心/ }).getAttribute('aria-label');
    return Number(/(\d+)条未读/.exec(label ?? '')?.[1] ?? 0);
  };
}

async function openChats(merchant: Merchant) {
  await merchant.page.getByRole('button', { name: /^消息中心/ }).click();
  await merchant.page.getByRole('tab', { name: /^会话/ }).click();
}

async function say(merchant: Merchant, text: string) {
  await merchant.page.getByPlaceholder('发条消息 …').fill(text);
  await merchant.press('发送');
}

async function switchShop(merchant: Merchant) {
  await merchant.tab('我的').click();
  await merchant.press('切换店铺');
  await merchant.page.getByRole('button', { name: /^进入店铺/ }).click();
  await merchant.tab('订单列表').click();
}
