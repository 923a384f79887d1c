import { expect, test } from './merchant';

test('an owner makes codes for a row of tables, and hands on the one of the second', async ({
  merchant,
  page,
}) => {
  await merchant.arrive();
  await merchant.tab('店铺运营').click();
  await merchant.press('扫码点餐');
  await merchant.press('新增餐桌二维码');
  await page.getByRole('switch', { name: '批量生成餐桌二维码' }).click();
  await page.getByLabel('桌号前缀').fill('B');
  await page.getByLabel('批量桌号区间最小值').fill('7');
  await page.getByLabel('批量桌号区间最大值').fill('9');
  await merchant.press('生成餐桌二维码');
  await merchant.readTip('生成成功，请去桌贴列表中下载');

  await merchant.press('下载桌贴4 二维码，桌号 B7、B8、B9');
  await expect(page.getByText('桌号B7 · 1/3')).toBeVisible();
  await merchant.swipe(page.getByLabel('点餐二维码第 1 张'), { x: -250 });
  await expect(page.getByText('桌号B8 · 2/3')).toBeVisible();
  const download = page.waitForEvent('download');
  await merchant.press('分享当前二维码');
  expect((await download).suggestedFilename()).toBe('桌号B8.png');
});
