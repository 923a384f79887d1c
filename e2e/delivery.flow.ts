import { storefrontOf } from '../simulator/shops/storefront';
import { expect, middleOf, test } from './merchant';

test('an owner draws with a finger how far the shop delivers, on whichever map there is', async ({
  merchant,
  page,
  simulator,
}) => {
  for (const path of ['/h5/tiles/tencent/', '/h5/tiles/tencent_road/']) {
    simulator.next({ path, times: Infinity, cut: true });
  }
  await merchant.arrive();
  await merchant.tab('我的').click();
  await merchant.press('店铺管理');
  await page.getByRole('button', { name: /^配送信息/ }).click();
  await merchant.press('设置配送区域，含起送价与配送范围');
  await merchant.press('添加配送范围档位');
  await page.getByLabel('配送范围 3 配送费（元）').fill('6');
  await merchant.press('配送范围 3，在地图上绘制配送范围');

  const map = page.frameLocator('iframe[title="配送范围地图"]');
  await expect(map.getByText('GeoQ')).toBeVisible();
  const shop = await middleOf(page.locator('iframe[title="配送范围地图"]'));
  const corners = [
    { x: shop.x - 100, y: shop.y - 100 },
    { x: shop.x + 100, y: shop.y - 100 },
    { x: shop.x + 100, y: shop.y + 100 },
  ];
  for (const [index, { x, y }] of corners.entries()) {
    await page.touchscreen.tap(x, y);
    await expect(map.locator('.dot')).toHaveCount(index + 1);
  }
  const [first, , last] = corners;
  if (!first || !last) throw new Error('There is no corner to drag.');
  await merchant.swipe(last, { y: 60 });
  await merchant.press('保存配送范围');
  await merchant.press('确认提交配送区域');
  await merchant.readTip('保存成功');

  const { tiers, latitude, longitude } = storefrontOf(simulator.world.at());
  const [northWest, northEast, southEast] = (tiers[2]?.area ?? []).map(({ lat, lng }) => ({
    north: Number(lat) - Number(latitude),
    east: Number(lng) - Number(longitude),
  }));
  expect(tiers).toHaveLength(3);
  expect(northWest?.north).toBeGreaterThan(0);
  expect(northWest?.east).toBeLessThan(0);
  expect(northEast?.east).toBeCloseTo(-(northWest?.east ?? 0), 4);
  // The last corner was dragged further to the south.
  expect(southEast?.north).toBeCloseTo(-1.6 * (northWest?.north ?? 0), 3);
});
