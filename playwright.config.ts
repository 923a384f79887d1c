import { defineConfig } from '@playwright/test';

/** The shops' own, for the page and for the platform behind it: neither depends on the machine's. */
const ZONE = 'Asia/Shanghai';
process.env.TZ = ZONE;

export default defineConfig({
  testDir: 'e2e',
  testMatch: '*.flow.ts',
  fullyParallel: true,
  workers: '50%',
  timeout: 90_000,
  expect: { timeout: 15_000 },
  reporter: [['list']],
  use: {
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    locale: 'zh-CN',
    timezoneId: ZONE,
    screenshot: 'only-on-failure',
    launchOptions: { executablePath: process.env.CHROMIUM },
  },
});
