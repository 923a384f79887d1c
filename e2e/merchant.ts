import { test as base, expect, type Locator, type Page } from '@playwright/test';
import { createSimulator, type Simulator } from '../simulator/app';
import { serveSite } from '../simulator/serveSite';

export { expect };

interface Worker {
  site: { url: string; simulator: Simulator };
}

interface Each {
  /** The platform behind the page, seeded anew. */
  simulator: Simulator;
  merchant: Merchant;
}

/**
 * When every flow begins, for the page and for the platform: the same orders wait, whenever the flows
 * are run.
 */
export const NOON = new Date(new Date().setHours(12, 0, 0, 0));

/** Every worker has a platform of its own, so that flows can run side by side. */
export const test = base.extend<Each, Worker>({
  site: [
    // biome-ignore lint/correctness/noEmptyPattern: the test runner reads the names from the pattern.
    async ({}, use) => {
      const simulator = createSimulator();
      const { url, close } = await serveSite(simulator, 'dist/browser');
      await use({ url, simulator });
      close();
    },
    { scope: 'worker' },
  ],
  simulator: async ({ site }, use) => {
    site.simulator.reset();
    site.simulator.setNow(NOON);
    await use(site.simulator);
  },
  merchant: async ({ page, site, simulator: _ }, use) => {
    await page.clock.install({ time: NOON });
    await use(new Merchant(page, site.url));
  },
});

/** What a merchant does again and again. */
export class Merchant {
  constructor(
    readonly page: Page,
    readonly url: string,
  ) {}

  async open(link = '') {
    await this.page.goto(this.url + link);
  }

  async agree() {
    await this.page.getByRole('button', { name: '同意', exact: true }).click();
  }

  async logIn(mobile = '13800138000', password = 'abc123') {
    await this.page.getByPlaceholder('请输入手机号').fill(mobile);
    await this.page.getByPlaceholder('请输入密码').fill(password);
    await this.page.getByRole('checkbox').click();
    await this.page.getByRole('button', { name: '登录', exact: true }).click();
    const hub = this.page.getByRole('heading', { name: '开店进度' });
    await expect(this.tab('订单列表').or(hub)).toBeVisible();
  }

  /** Without a password, as applicants do, from the login page. */
  async logInByCode(mobile: string) {
    await this.page.getByText('验证码登录').click();
    await this.page.getByPlaceholder('请输入手机号').fill(mobile);
    await this.page.getByRole('checkbox').click();
    await this.press('获取验证码');
    await this.page.getByPlaceholder('请输入验证码').fill('123456');
    await this.press('登录');
  }

  /** From an empty phone to the order tab. */
  async arrive(mobile?: string) {
    await this.open();
    await this.agree();
    await this.logIn(mobile);
  }

  tab(name: string) {
    return this.page.getByRole('tab', { name, exact: true });
  }

  async press(name: string) {
    await this.page.getByRole('button', { name, exact: true }).click();
  }

  /** Chooses a photo, of the page itself, by way of these buttons. */
  async photograph(...buttons: string[]) {
    const buffer = await this.page.screenshot();
    const chooser = this.page.waitForEvent('filechooser');
    for (const name of buttons) await this.press(name);
    await (await chooser).setFiles({ name: '1.png', mimeType: 'image/png', buffer });
  }

  /** Waits for what the app says, and puts it away. */
  async readTip(text: string) {
    const dialog = this.page.getByRole('dialog');
    await expect(dialog.getByText(text, { exact: true })).toBeVisible();
    await this.press('知道了');
  }

  /** A finger that taps on and on, as fast as one presses again when nothing seems to happen. */
  async drum(target: Locator, pause = 350) {
    await target.click({ trial: true });
    const place = await middleOf(target);
    await this.holdClock();
    for (let taps = 0; taps < 3; taps += 1) await this.tapAndWait(place, pause);
    await this.page.clock.resume();
  }

  /** From now on time passes for the page only as the flow says, however busy the machine is. */
  async holdClock() {
    const now = await this.page.evaluate(() => Date.now());
    // Only a time to come can be held.
    await this.page.clock.pauseAt(now + 5000);
  }

  /** Taps while the clock is held, and lets this time pass. */
  async tapAndWait({ x, y }: Point, time: number) {
    await this.page.touchscreen.tap(x, y);
    await this.page.clock.runFor(time);
  }

  /**
   * With a real finger, which a browser may take for scrolling. As a click does, it waits until it would
   * reach what it is meant for; a mere point is touched at once.
   */
  async swipe(target: Locator | Point, { x: right = 0, y: down = 0 }: Partial<Point>) {
    const isPoint = 'x' in target;
    if (!isPoint) await target.click({ trial: true });
    const from = isPoint ? target : await middleOf(target);
    const session = await this.page.context().newCDPSession(this.page);
    const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', touchPoints: Point[]) =>
      session.send('Input.dispatchTouchEvent', { type, touchPoints });
    await touch('touchStart', [from]);
    for (const part of [0.1, 0.3, 0.5, 0.7, 0.9, 1]) {
      await touch('touchMove', [{ x: from.x + right * part, y: from.y + down * part }]);
    }
    // It rests before it leaves: a browser that is busy takes the way for a fling, and lets the page run on.
    await new Promise((resolve) => setTimeout(resolve, 100));
    await touch('touchEnd', []);
  }
}

interface Point {
  x: number;
  y: number;
}

/** The middle of what one would put a finger on. */
export async function middleOf(target: Locator): Promise<Point> {
  const box = await target.boundingBox();
  if (!box) throw new Error('There is nothing to touch.');
  return { x: box.x + box.width / 2, y: box.y + box.height / 2 };
}
