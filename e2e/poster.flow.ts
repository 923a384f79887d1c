import { stat } from 'node:fs/promises';
import { PATHS } from '../src/net/paths';
import { expect, test } from './merchant';

test('a dish gets its poster, which is saved and sent to a chat', async ({
  merchant,
  page,
  simulator,
}) => {
  await merchant.arrive();
  await merchant.tab('店铺运营').click();
  await merchant.press('一键推广');
  await page.getByRole('tab', { name: '推广对象 商品' }).click();
  await page.getByRole('radio', { name: /^素菜香锅/ }).click();
  await page.getByRole('radio', { name: '模板 2 开学季' }).click();
  const words = page.getByLabel('推广语文本输入，最多三十字');
  await merchant.press('AI 生成推广语');
  await expect(words).toHaveValue('素菜香锅只要 16.80 元，现点现做！');
  simulator.next({ path: PATHS.oneClickPromotionPreview, delay: 1500 });
  await words.fill('素菜香锅，下课就能吃');
  await expect(page.getByLabel('海报生成中')).toBeVisible();
  await expect(page.getByLabel('海报生成中')).toBeHidden();

  const download = page.waitForEvent('download');
  await merchant.press('保存海报。保存海报到相册');
  await merchant.readTip('已保存到相册');
  expect((await stat(await (await download).path())).size).toBeGreaterThan(10_000);

  await merchant.press('微信好友。分享到微信好友');
  await merchant.readTip('已打开微信，请选择好友发送');
  const drawn = simulator.log.findLast(({ path }) => path.endsWith('/preview'));
  expect(drawn?.data).toMatchObject({ template_id: 12, copy_text: '素菜香锅，下课就能吃' });
  const card = simulator.log.findLast(({ service }) => service === 'wechat');
  expect(card?.data).toMatchObject({
    title: '一键推广 · 素菜香锅',
    description: '素菜香锅，下课就能吃',
    path: expect.stringMatching(/^pages\//),
    thumbImageUrl: expect.stringContaining('/poster/'),
  });
});
