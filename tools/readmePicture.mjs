/** `npm run picture`: the picture of README.md. It shows the orders at noon, the menu and the figures as they look now. */
import { writeFileSync } from 'node:fs';
import { chromium } from '@playwright/test';
import { require as load } from 'tsx/cjs/api';
import { findChromium } from './chromium.mjs';
import { run } from './install.mjs';

process.env.TZ = 'Asia/Shanghai';
run('npx', ['vite', 'build', '--logLevel', 'error']);

const { createSimulator } = load('../simulator/app.ts', import.meta.url);
const { serveSite } = load('../simulator/serveSite.ts', import.meta.url);
const noon = new Date(new Date().setHours(12, 0, 0, 0));
const simulator = createSimulator();
simulator.setNow(noon);
const site = await serveSite(simulator, 'dist/browser');
const browser = await chromium.launch({ executablePath: await findChromium() });

try {
  const picture = await sideBySide(await photographPages());
  writeFileSync(new URL('readmePicture.webp', import.meta.url), picture);
} finally {
  await browser.close();
  site.close();
}

async function photographPages() {
  const viewport = { width: 360, height: 740 };
  const page = await browser.newPage({ viewport, deviceScaleFactor: 1.5, locale: 'zh-CN' });
  const press = (name, role = 'button') => page.getByRole(role, { name, exact: true }).click();
  await page.clock.install({ time: noon });
  await page.goto(site.url);
  await press('同意');
  await page.getByPlaceholder('请输入手机号').fill('13800138000');
  await page.getByPlaceholder('请输入密码').fill('abc123');
  await page.getByRole('checkbox').click();
  await press('登录');
  await press('待处理', 'tab');
  await press('待制作订单', 'tab');
  const orders = await photograph(page);
  await press('店铺运营', 'tab');
  const figures = await photograph(page);
  await press('商品管理');
  return [orders, await photograph(page), figures];
}

async function photograph(page) {
  await page.waitForTimeout(2000);
  return (await page.screenshot()).toString('base64');
}

async function sideBySide(photos) {
  const page = await browser.newPage({ viewport: { width: 1700, height: 1112 } });
  const images = photos.map((photo) => `<img src="data:image/png;base64,${photo}">`);
  await page.setContent(`<style>
    body { display: flex; justify-content: space-between; margin: 0; background: transparent }
    img { box-sizing: border-box; height: 1112px; border: 1px solid #d8dde6; border-radius: 24px }
  </style>${images.join('')}`);
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setDefaultBackgroundColorOverride', {
    color: { r: 0, g: 0, b: 0, a: 0 },
  });
  const { data } = await session.send('Page.captureScreenshot', { format: 'webp', quality: 80 });
  return Buffer.from(data, 'base64');
}
