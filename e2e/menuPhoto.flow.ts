import { menuOf } from '../simulator/goods/menu';
import { expect, middleOf, test } from './merchant';

test('an empty shop gets thirty dishes by a photo of its menu', async ({
  merchant,
  page,
  simulator,
}) => {
  const menu = menuOf(simulator.world.at());
  Object.assign(menu, { categories: [], dishes: [] });
  const photo = async () => ({
    name: 'menu.png',
    mimeType: 'image/png',
    buffer: await page.screenshot(),
  });

  await merchant.arrive();
  await merchant.tab('店铺运营').click();
  await merchant.press('商品管理');
  await merchant.press('拍菜单');
  // Of the menus that were read before, the last one.
  await expect(page.getByText(/^识别 .* 已上架/)).toHaveCount(1);
  const chooser = page.waitForEvent('filechooser');
  await merchant.press('从相册选择');
  await (await chooser).setFiles([await photo(), await photo()]);
  await merchant.press('开始识别');
  await expect(page.getByText('识别完成 · 共 30 项')).toBeVisible({ timeout: 20_000 });

  for (const name of ['馄饨', '黑糖糍粑']) {
    await page.getByRole('checkbox', { name }).scrollIntoViewIfNeeded();
    await merchant.press(`上传图片 ${name}`);
    const picture = page.waitForEvent('filechooser');
    await merchant.press('从相册选择');
    await (await picture).setFiles(await photo());
    await expect(page.getByRole('button', { name: `上传图片 ${name}` })).toBeHidden();
  }
  simulator.next({
    path: '/v1/public/app/business/menu/recognition/publish',
    delay: 500,
    lost: true,
  });
  await merchant.press('批量上架');
  // What is corrected now would not get to the menu.
  const correct = page.getByRole('button', { name: '编辑 牛肉面' });
  await expect(correct).toHaveCSS('pointer-events', 'none');
  await merchant.readTip('批量上架已提交');
  expect(menu.dishes).toHaveLength(30);

  await merchant.press('商品排序');
  await page.getByRole('tab', { name: '商品分类 面食' }).click();
  const handle = page.getByRole('button', { name: '拖动排序 酸辣粉' });
  const first = page.getByRole('button', { name: '拖动排序 牛肉面' });
  const [from, to] = [await middleOf(handle), await middleOf(first)];
  await merchant.swipe(from, { x: to.x - from.x, y: to.y - from.y - 10 });
  await expect.poll(() => menu.dishes[0]?.name).toBe('酸辣粉');
});
