import { noticesOf, receiptsOf } from '../simulator/push/notices';
import { pushTo } from '../simulator/push/phones';
import { expect, test } from './merchant';

test('the platform speaks up: a push brings what is new, and a notice leads to its page', async ({
  merchant,
  page,
  simulator,
}) => {
  const shop = simulator.world.at();
  await merchant.arrive();
  const messages = page.getByRole('button', { name: /^消息中心/ });
  const unread = noticesOf(shop).filter(({ isRead }) => !isRead).length;
  const notice = noticesOf(shop).find(({ title }) => title.includes('系统升级'));
  // It would lead the app to another page all the time.
  const post = `window.ReactNativeWebView.postMessage('{"link":"https://example.com"}')`;
  if (notice) {
    notice.content += `<meta http-equiv="refresh" content="0;url=https://example.com"><script>setInterval(function () { ${post}; }, 50)</script>
      <img src="data:," onerror='${post}'><iframe srcdoc="<script>parent.${post}</script>"></iframe>
      <form method="post" action="https://example.com"><button>领取</button></form>`;
  }

  // A phone is registered a moment after it was logged in.
  const order = simulator
    .orderBook()
    .arrive(5)
    .find(({ kind }) => kind !== 3);
  await expect.poll(() => pushTo(shop, { type: '500081' })).toBe(1);
  await expect(page.getByRole('button', { name: `订单 ${order?.id} 打印小票` })).toBeVisible();
  pushTo(shop, { type: '500080' });
  await merchant.readTip('【退款申请】您有一条退款申请，请及时查看小票');
  expect(receiptsOf(simulator).size).toBeGreaterThanOrEqual(2);

  await messages.click();
  await expect(page.getByRole('tab', { name: `通知，${unread}条未读` })).toBeVisible();
  await page.getByRole('button', { name: /系统升级/ }).click();
  const content = page.frameLocator('iframe');
  await expect(content.getByRole('link', { name: '帮助中心' })).toBeVisible();
  await content.getByRole('button', { name: '领取' }).click();
  await page.waitForTimeout(300);
  await expect(page.getByRole('heading', { name: '网页' })).toBeHidden();
  await content.getByRole('link', { name: '帮助中心' }).click();
  await expect(page.getByRole('heading', { name: '网页' })).toBeVisible();
  await merchant.press('返回');
  await expect(page.getByRole('heading', { name: '网页' })).toBeHidden();
  await merchant.press('返回');
  await expect(page.getByRole('tab', { name: `通知，${unread - 1}条未读` })).toBeVisible();

  await page.getByRole('radio', { name: '运营活动' }).click();
  await page.getByRole('button', { name: /满减活动报名中/ }).click();
  await merchant.press('去报名');
  await expect(page.getByRole('heading', { name: '促销列表' })).toBeVisible();
  await expect(page.getByRole('heading', { name: '通知详情' })).toBeHidden();
});

test('a page opens nothing by itself, however lately the merchant pressed elsewhere, and one film for a press', async ({
  merchant,
  page,
  context,
  simulator,
}) => {
  const film = 'https://films.test/a.mp4';
  const message = JSON.stringify({ type: 'media', url: film });
  const body = `<button>放映</button>
    <script>setInterval(() => parent.postMessage('${message}', '*'), 50)</script>`;
  await context.route('https://films.test/**', (route) =>
    route.fulfill({ contentType: 'text/html; charset=utf-8', body }),
  );
  const opened: string[] = [];
  context.on('page', (tab) => opened.push(tab.url()));

  await merchant.arrive();
  const push = { type: '1022', url: 'https://films.test/new', title: '新片' };
  await expect.poll(() => pushTo(simulator.world.at(), push)).toBe(1);
  const play = page.frameLocator('iframe').getByRole('button', { name: '放映' });
  await expect(play).toBeVisible();
  await page.waitForTimeout(300);
  expect(opened).toEqual([]);
  await play.click();
  await expect.poll(() => opened.length).toBe(1);
  await page.waitForTimeout(300);
  expect(opened).toEqual([film]);
});
