/**
 * `npm run bench`: speed as ratios measured in one run, so that they hold on any machine, and the
 * size of the phone's bundle.
 */
import { chromium } from '@playwright/test';
import { require as load } from 'tsx/cjs/api';
import { findChromium } from './chromium.mjs';
import { install, run } from './install.mjs';

await install();
run('npx', ['vite', 'build', '--logLevel', 'error']);
run('npx', ['vite', 'build', '--logLevel', 'error', '--config', 'tools/bench/vite.config.mjs']);
run('node', ['tools/phoneBundle.mjs']);

const { orderRow } = load('../simulator/orders/orderRow.ts', import.meta.url);
const { fillMenu, menuOf } = load('../simulator/goods/menu.ts', import.meta.url);
const { createSimulator } = load('../simulator/app.ts', import.meta.url);
const { serveSite } = load('../simulator/serveSite.ts', import.meta.url);
const simulator = createSimulator();
const site = await serveSite(simulator, 'dist/browser');
const pages = await serveSite(simulator, 'dist/bench');
const browser = await chromium.launch({ executablePath: await findChromium() });

try {
  await reportLoading();
  await reportReading();
  await reportFigures();
  await reportScrolling();
  await reportMenu();
  await reportBigMenu();
} finally {
  await browser.close();
  site.close();
  pages.close();
}

async function reportLoading() {
  const context = await newPhone();
  const page = await context.newPage();
  await page.goto(site.url);
  await page.getByRole('button', { name: '同意', exact: true }).click();
  await page.getByPlaceholder('请输入密码').waitFor();

  const ratios = [];
  for (let round = 0; round < 15; round += 1) {
    const empty = await timeUntil(page, `${pages.url}page.html?empty`, 'empty');
    ratios.push((await timeUntil(page, site.url, '忘记密码')) / empty);
  }
  report('page load to login screen, against an empty page', median(ratios), 1.5);
  await context.close();
}

/** Milliseconds from the start of the navigation until the text was painted. */
async function timeUntil(page, url, text) {
  await page.goto(url, { waitUntil: 'commit' });
  return page.evaluate(
    (wanted) =>
      new Promise((resolve) => {
        const look = () => {
          if (document.body?.textContent.includes(wanted)) resolve(performance.now());
          else requestAnimationFrame(look);
        };
        look();
      }),
    text,
  );
}

async function reportReading() {
  const page = await browser.newPage();
  await page.goto(`${pages.url}page.html?measure`);
  await page.waitForFunction(() => globalThis.measure);
  const ratios = await page.evaluate((body) => globalThis.measure(body), orderAnswer(1000));
  const aims = [3, 3, 4];
  Object.entries(ratios).forEach(([name, ratio], index) => {
    report(`${name}, 1,000 rows, against JSON.parse`, ratio, aims[index]);
  });
  await page.close();
}

/**
 * From the tap on the operations tab until it shows what has just been sold, while every answer takes
 * its time: what the page needs must be asked for at once.
 */
async function reportFigures() {
  const answerTime = 200;
  const paths = [
    '/pub/account/getInfoByToken',
    '/food/supplier/lastSevenDay/sales',
    '/pub/config/getConfig',
    '/ad/app/getList.do',
  ];
  const context = await newPhone();
  const page = await logIn(context);
  const ratios = [];
  for (let round = 0; round < 7; round += 1) {
    await page.waitForTimeout(2 * answerTime);
    simulator.orderBook().arrive(1);
    for (const path of paths) simulator.next({ path, delay: answerTime });
    ratios.push(await page.evaluate(waitForNewFigures));
    await page.getByRole('tab', { name: '订单列表', exact: true }).click();
  }
  report('tap to the figures of the last seven days, against one answer', median(ratios), 1.3);
  await context.close();
}

/** Runs in the page. Answers how long it took, against the slowest answer. */
function waitForNewFigures() {
  const today = () =>
    [...document.querySelectorAll('[aria-label^="营业额 "]')].at(-1)?.getAttribute('aria-label');
  const before = today();
  performance.clearResourceTimings();
  const start = performance.now();
  document.querySelector('[aria-label="店铺运营"]').click();
  return new Promise((resolve) => {
    const look = () => {
      if (today() !== before) {
        const took = performance.now() - start;
        const answers = performance.getEntriesByType('resource').map(({ duration }) => duration);
        resolve(took / Math.max(...answers));
      } else requestAnimationFrame(look);
    };
    look();
  });
}

/** Scrolls through a thousand orders on a slow phone, and through a plain list of as many rows. */
async function reportScrolling() {
  const plain = await scrollList('page.html?longList', 'row 1');
  const cards = await scrollList('page.html?cardList', 'card 1');
  fillToday(1000);
  const context = await newPhone();
  const page = await logIn(context);
  await page.waitForTimeout(1000);
  await page.evaluate(watchCards);

  await scroll(page, 100);
  const { changed, overdue } = await page.evaluate(watchOneTick);
  report(`cards touched by a tick of the clock, of them overdue ${overdue}`, changed, overdue);

  const orders = await scrollSlowly(page);
  const { mostCards, seen } = await page.evaluate(() => globalThis.watched);
  console.log(`      scrolled past ${seen} orders`);
  for (const [name, { lateShare, longest }] of Object.entries({
    orders,
    'cards that work nothing out': cards,
    'plain rows': plain,
  })) {
    const share = (100 * lateShare).toFixed(1);
    console.log(`      ${name}: ${share} % of the frames late, longest task ${longest} ms`);
  }
  // Plain rows show what cards cost in any case: no list draws these in as little time.
  report('late frames while scrolling, against such cards', orders.lateShare / cards.lateShare, 2);
  report('longest task while scrolling, in ms', orders.longest, 50);
  report('cards mounted at once', mostCards, 60);
  await context.close();
}

/** How fast a long menu answers a finger, beside a list of bare names of the same length. */
async function reportMenu() {
  fillMenu(menuOf(simulator.world.at()), 1000, 40);
  const context = await newPhone();
  const page = await logIn(context);
  await page.getByRole('tab', { name: '店铺运营', exact: true }).click();
  await page.getByRole('button', { name: '商品管理', exact: true }).click();
  await page.getByRole('button', { name: '搜索', exact: true }).click();
  const plain = await context.newPage();
  await plain.goto(`${pages.url}page.html?plainList`);

  const menu = await answersOf(page);
  const names = await answersOf(plain);
  await page.getByPlaceholder('搜商品名').fill('');
  await page.getByLabel('商品分类 第 2 档口').click();
  await page.waitForTimeout(1000);
  const cards = await page.getByLabel(/^商品 .* 更改图片$/).count();
  for (const [index, what] of ['a pressed category', 'a typed character'].entries()) {
    const beside = `a plain list ${names[index].toFixed(2)}`;
    report(`ms to answer ${what}, 1,000 dishes, slow phone; ${beside}`, menu[index], 16.7);
  }
  report('dishes mounted at once', cards, 40);
  await context.close();
}

/** How long a finger waits on the menu of a canteen, beside that of a stall. */
async function reportBigMenu() {
  simulator.reset();
  const stall = await waitsOnMenu();
  fillMenu(menuOf(simulator.world.at()), 1500, 60);
  const canteen = await waitsOnMenu();
  for (const [what, wait] of Object.entries(canteen)) {
    const beside = `a dozen ${stall[what]}`;
    const aim = what === 'opening' ? 2 * stall[what] : 100;
    report(`ms blocked by ${what}, 1,500 dishes, slow phone; ${beside}`, wait, aim);
  }
}

/** The longest time, in milliseconds, that the page answers no finger, on a CPU slowed four times. */
async function waitsOnMenu() {
  const context = await newPhone();
  const page = await logIn(context);
  await page.getByRole('tab', { name: '店铺运营', exact: true }).click();
  await page.waitForTimeout(1000);
  const session = await context.newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  await page.evaluate(watchTasks);
  const wait = async (press, ...what) => {
    await page.evaluate(() => globalThis.takeLongest());
    await page.evaluate(press, ...what);
    await page.waitForTimeout(1500);
    return page.evaluate(() => globalThis.takeLongest());
  };
  const waits = { opening: await wait(pressLast, '[aria-label="商品管理"]') };
  await page.getByRole('button', { name: '搜索', exact: true }).click();
  const rounds = { 'a tab': [], 'a search key': [], 'a form left unchanged': [] };
  for (let round = 0; round < 5; round += 1) {
    rounds['a tab'].push(await wait(pressLast, `[aria-label="${round % 2 ? '全部' : '售卖中'}"]`));
    rounds['a search key'].push(await wait(timeTyping, round % 2 ? '' : '麻辣'));
    await wait(pressLast, '[aria-label$="编辑商品"]');
    rounds['a form left unchanged'].push(await wait(pressLast, '[aria-label="返回"]'));
  }
  await context.close();
  // Whatever else the machine does can only add to it.
  for (const [what, times] of Object.entries(rounds)) waits[what] = Math.min(...times);
  return waits;
}

/** Runs in the page. */
function watchTasks() {
  let longest = 0;
  new PerformanceObserver((tasks) => {
    for (const { duration } of tasks.getEntries()) longest = Math.max(longest, duration);
  }).observe({ type: 'longtask' });
  globalThis.takeLongest = () => {
    const taken = longest;
    longest = 0;
    return taken;
  };
}

/** Runs in the page. */
function pressLast(selector) {
  [...document.querySelectorAll(selector)].at(-1).click();
}

/** Milliseconds of work until a press, and a character, can be seen, on a CPU slowed four times. */
async function answersOf(page) {
  await page.bringToFront();
  await page.getByLabel('商品分类 第 1 档口').waitFor();
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  const times = [[], []];
  for (let round = 2; round < 14; round += 1) {
    const category = `商品分类 第 ${round} 档口`;
    await page.getByLabel(category, { exact: true }).waitFor({ state: 'attached' });
    times[0].push(await page.evaluate(timePress, category));
    await page.waitForTimeout(400);
    times[1].push(await page.evaluate(timeTyping, round % 2 ? '麻' : '麻辣'));
    await page.waitForTimeout(400);
    // A search leaves only the categories in which it finds something.
    await page.evaluate(timeTyping, '');
    await page.waitForTimeout(400);
  }
  await session.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  // Whatever else the machine does can only add to it.
  return times.map((rounds) => Math.min(...rounds));
}

/** Runs in the page. */
async function timePress(label) {
  const start = await new Promise(requestAnimationFrame);
  document.querySelector(`[aria-label="${label}"]`).click();
  await null;
  return performance.now() - start;
}

/** Runs in the page. */
async function timeTyping(text) {
  const field = document.querySelector('input[aria-label="搜索商品"]');
  const { set } = Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value');
  const start = await new Promise(requestAnimationFrame);
  set.call(field, text);
  field.dispatchEvent(new Event('input', { bubbles: true }));
  await null;
  return performance.now() - start;
}

/** From an empty phone to the order tab. */
async function logIn(context) {
  const page = await context.newPage();
  await page.goto(site.url);
  await page.getByRole('button', { name: '同意', exact: true }).click();
  await page.getByPlaceholder('请输入手机号').fill('13800138000');
  await page.getByPlaceholder('请输入密码').fill('abc123');
  await page.getByRole('checkbox').click();
  await page.getByRole('button', { name: '登录', exact: true }).click();
  await page.getByText('打印小票').first().waitFor();
  return page;
}

async function scrollList(name, firstRow) {
  const context = await newPhone();
  const page = await context.newPage();
  await page.goto(pages.url + name);
  await page.getByText(firstRow, { exact: true }).waitFor();
  const scrolled = await scrollSlowly(page);
  await context.close();
  return scrolled;
}

/** Scrolls far with the CPU slowed four times. */
async function scrollSlowly(page) {
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  await page.evaluate(watchFrames);
  await scroll(page, 700);
  const { frames, late, longest } = await page.evaluate(() => globalThis.slowScroll);
  await session.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  // One late frame is the least, so that there is always something to compare with.
  return { lateShare: Math.max(late, 1) / frames, longest: Math.round(longest) };
}

async function scroll(page, turns) {
  await page.mouse.move(195, 500);
  for (let turn = 0; turn < turns; turn += 1) {
    await page.mouse.wheel(0, 400);
    await page.waitForTimeout(16);
  }
}

function fillToday(count) {
  const now = new Date();
  const midnight = new Date(now.getFullYear(), now.getMonth(), now.getDate()).getTime();
  const book = simulator.orderBook();
  for (let index = 1; index <= count; index += 1) {
    book.arrive(1, new Date(midnight + ((now.getTime() - midnight) * index) / count));
  }
}

/** An answer of the order service with that many rows. */
function orderAnswer(count) {
  fillToday(count);
  const { orders } = simulator.orderBook();
  const list = orders.slice(0, count).map((order) => orderRow(order, new Date()));
  simulator.reset();
  return JSON.stringify({ code: 0, data: { list, total: count } });
}

/** Runs in the page. The browser tells of tasks from 50 ms on. */
function watchFrames() {
  const watched = { frames: 0, late: 0, longest: 0 };
  globalThis.slowScroll = watched;
  new PerformanceObserver((tasks) => {
    for (const { duration } of tasks.getEntries()) {
      watched.longest = Math.max(watched.longest, duration);
    }
  }).observe({ type: 'longtask' });
  let last = performance.now();
  const count = (now) => {
    watched.frames += 1;
    // A screen draws every 17 ms.
    if (now - last > 25) watched.late += 1;
    last = now;
    requestAnimationFrame(count);
  };
  requestAnimationFrame(count);
}

/** Runs in the page. */
function watchCards() {
  const seen = new Set();
  const watched = { mostCards: 0, seen: 0 };
  globalThis.watched = watched;
  setInterval(() => {
    const cards = document.querySelectorAll('[aria-label$="打印小票"]');
    watched.mostCards = Math.max(watched.mostCards, cards.length);
    for (const card of cards) seen.add(card.getAttribute('aria-label'));
    watched.seen = seen.size;
  }, 50);
}

/** Runs in the page. */
async function watchOneTick() {
  const cards = [...document.querySelectorAll('[aria-label$="打印小票"]')].map((button) => {
    let card = button;
    while (!card.textContent.includes('订单号')) card = card.parentElement;
    return card;
  });
  const changed = new Set();
  const observer = new MutationObserver((changes) => {
    for (const { target } of changes) changed.add(cards.find((card) => card.contains(target)));
  });
  observer.observe(document.body, { subtree: true, childList: true, characterData: true });
  await new Promise((resolve) => setTimeout(resolve, 2500));
  observer.disconnect();
  changed.delete(undefined);
  return {
    changed: changed.size,
    overdue: cards.filter((card) => card.textContent.includes('已超时')).length,
  };
}

function newPhone() {
  return browser.newContext({ viewport: { width: 390, height: 844 }, hasTouch: true });
}

function report(name, value, aim) {
  console.log(`${value <= aim ? 'good' : 'OVER'}  ${value.toFixed(2)}  (aim ${aim})  ${name}`);
}

function median(values) {
  return [...values].sort((a, b) => a - b)[Math.floor(values.length / 2)];
}
