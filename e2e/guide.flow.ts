import type { Locator, Page } from '@playwright/test';
import { expect, type Merchant, test } from './merchant';

test('a curious merchant sees a shop of their own and what it would earn', async ({
  merchant,
  page,
}) => {
  await openGuide(merchant);
  await page.getByLabel('店铺名称').fill('老王烧烤');
  await page.getByRole('button', { name: '上传头图' }).click();
  const buffer = await page.screenshot();
  const chooser = page.waitForEvent('filechooser');
  await page.getByText('从相册选择').click();
  await (await chooser).setFiles({ name: 'cover.png', mimeType: 'image/png', buffer });
  await page.getByRole('radio', { name: '烧烤，未选中' }).click();
  await page.getByRole('button', { name: '生成我的店铺' }).click();
  await expect(page.getByText('老王烧烤')).toBeVisible();
  await expect(page.getByText('羊肉串10串')).toBeVisible();
  const cover = page.getByRole('img', { name: '店铺头图' }).locator('img');
  await expect(cover).toHaveJSProperty('naturalWidth', 390);
  await openEstimate(page);

  const slider = page.getByRole('slider', { name: '预计日均订单' });
  await expect(slider).toHaveAttribute('aria-valuenow', '50');
  const { left, right, y } = await edgesOf(slider);
  await page.mouse.move(left + 60, y);
  await page.mouse.down();
  await page.mouse.move(right + 40, y + 200, { steps: 5 });
  await page.mouse.up();
  await expect(slider).toHaveAttribute('aria-valuenow', '250');
  await expect(page.getByText('¥12,000.00')).toBeVisible();

  await page.getByRole('button', { name: '立即开店' }).click();
  await expect(slider).toBeHidden();
});

test('a finger on the slider moves it and not the page', async ({ merchant, page }) => {
  await page.setViewportSize({ width: 390, height: 560 });
  await openGuide(merchant);
  await page.getByRole('button', { name: '生成我的店铺' }).click();
  await openEstimate(page);

  const slider = page.getByRole('slider', { name: '预计日均订单' });
  const { left, right, y } = await edgesOf(slider);
  await merchant.swipe({ x: right - 20, y }, { x: left - right, y: -150 });
  await expect(slider).toHaveAttribute('aria-valuenow', '1');
  expect((await edgesOf(slider)).y).toBe(y);

  await merchant.swipe({ x: left, y: y + 60 }, { y: -150 });
  await expect.poll(async () => (await edgesOf(slider)).y).toBeLessThan(y - 50);
  await expect(slider).toHaveAttribute('aria-valuenow', '1');
});

test('a hurried second tap skips no page', async ({ merchant, page }) => {
  await openGuide(merchant);
  await page.getByRole('button', { name: '生成我的店铺' }).dblclick();
  await expect(page.getByRole('button', { name: '看看能赚多少' })).toBeVisible();
});

test('three shop types stand in a row on the narrowest phone, too', async ({ merchant, page }) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await openGuide(merchant);
  const third = await page.getByRole('radio').nth(2).boundingBox();
  expect(third?.y).toBe((await page.getByRole('radio').first().boundingBox())?.y);
});

async function openGuide(merchant: Merchant) {
  await merchant.open();
  await merchant.agree();
  await merchant.page.getByRole('button', { name: /^我要开店/ }).click();
  await merchant.page.getByRole('button', { name: '了解更多优势' }).click();
}

async function openEstimate(page: Page) {
  await page.getByRole('button', { name: '看看能赚多少' }).click();
  // A new page takes no touch at first.
  await page.getByRole('button', { name: '立即开店' }).click({ trial: true });
}

async function edgesOf(slider: Locator) {
  const box = await slider.boundingBox();
  if (!box) throw new Error('The slider is not on the page.');
  return { left: box.x, right: box.x + box.width, y: box.y + box.height / 2 };
}
