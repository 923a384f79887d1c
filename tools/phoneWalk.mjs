/**
 * Walks through pages on a pretended phone and looks at each as a thumb would: every button and field comes
 * off the phone's bars, what one types into stays in sight above the keyboard, and the first tap on a button
 * counts while the keyboard is up. Needs the bundle of `npm run phone`.
 */
import { readFileSync } from 'node:fs';
import { require as load } from 'tsx/cjs/api';
import { startPhone } from './pretendPhone/phone.mjs';
import { labelOf, textOf } from './pretendPhone/renderer.mjs';
import { isScrollView } from './pretendPhone/screen.mjs';

/**
 * What one presses to get there, each time with the keyboard up if there is a field: pages with fields, sheets
 * and lists of each kind. "搜索商品=麻辣" types.
 */
const WAYS = `
  订单列表 > 订单查询 > 选择下单时间
  订单列表 > 订单查询 > 选择订单状态
  订单列表 > 订单查询 > 查询
  店铺运营 > 商品管理 > 搜索 > 搜索商品=麻辣 > 编辑商品
  店铺运营 > 订单核销
  店铺运营 > 用户评价 > 回复用户
  店铺运营 > 商品管理 > 新建商品 > 添加多规格属性
  店铺运营 > 商品管理 > 管理分类 > 新增商品分类
  店铺运营 > 我的活动 > 限时促销 > 点击创建活动 > 选择商品 > 招牌麻辣香锅（单人份） > 选好了 > 批量设置
  我的 > 店铺管理 > 客服电话
  我的 > 我的收款账户 > 支行全称
  我的 > 打印设置
  我的 > 意见反馈
  我的 > 设置
`;

/** Of Android. On the old one a field with the focus takes the first tap, keyboard or not. */
const [NEW, OLD] = [36, 29];

const FIELD = 'AndroidTextInput';
const BUTTONS = /^(button|checkbox|link|radio|switch|tab)$/;

const { createSimulator } = load('../simulator/app.ts', import.meta.url);
const faults = new Set();
await Promise.all([NEW, OLD].map(walk));
if (faults.size > 0) {
  console.error([...faults].join('\n'));
  process.exit(1);
}
console.log('Every button and field can be seen and pressed, with the keyboard and without');

async function walk(apiLevel) {
  const phone = startPhone({
    bundle: 'dist/phone/index.js',
    appName: JSON.parse(readFileSync('app.json', 'utf8')).name,
    fetch: createSimulator().fetch,
    storage: { values: {}, secrets: {} },
    apiLevel,
  });
  const { screen } = phone;
  await phone.press('同意');
  await phone.type('手机号', '13800138000');
  await phone.type('密码', 'abc123');
  await phone.press('登录');
  await phone.press('同意并继续');
  await phone.find('筛选 未完成');

  const seen = new Set();
  for (const way of WAYS.trim().split('\n')) {
    for (const step of way.trim().split(' > ')) {
      const [name, text] = step.split('=');
      const field = screen.visible().find(isField);
      if (field) screen.openKeyboard(field);
      await phone.rest();
      await (text ? phone.type(name, text) : phone.press(name));
      await phone.rest();
      if (!seen.has(name)) await look(name);
      seen.add(name);
    }
    await goHome();
  }
  for (const fault of phone.faults) faults.add(fault);

  /** At the page that this press has opened. */
  async function look(name) {
    const tell = (nodes, what) => {
      for (const node of nodes) faults.add(`${name}: "${nameOf(node)}" ${what}`);
    };
    const isDeaf = (node) => {
      const taker = screen.touch(node, { withdrawn: true });
      return taker && isScrollView(taker);
    };
    const isHere = ({ tag }) => screen.visible().some((node) => node.tag === tag);
    if (screen.isKeyboardUp() && !isHere(screen.focused())) {
      tell([screen.focused()], 'keeps its keyboard up, over this page');
    }
    tell(screen.visible().filter(isButton).filter(isDeaf), 'needs two taps after one has typed');
    screen.closeKeyboard();
    await phone.rest();
    // In nothing else the old phone differs.
    if (apiLevel === OLD) return;

    const buttonsOutOfReach = () =>
      screen.visible().filter((node) => isButton(node) && !screen.canBeReached(node));

    // A list draws its next rows when one comes to its end.
    screen.scrollToEnds();
    await phone.rest();
    tell(buttonsOutOfReach(), 'lies under a bar of the phone');

    for (const { tag } of screen.visible().filter(isField)) {
      const findField = () => screen.visible().find((node) => node.tag === tag);
      if (!findField()) break;
      screen.openKeyboard(findField());
      await phone.rest();
      // A form looks for its field a moment after the keyboard came.
      const isHidden = () => findField() && !screen.isInSight(findField());
      for (let looks = 0; looks < 5 && isHidden(); looks += 1) await phone.rest();
      if (isHidden()) tell([findField()], 'is out of sight while one types there');
      if (screen.isLayerOpen()) tell(buttonsOutOfReach(), 'is out of reach while one types');
      tell(screen.visible().filter(isButton).filter(isDeaf), 'needs two taps while one types');
      screen.closeKeyboard();
      await phone.rest();
    }
  }

  /** Closes what is open, one after the other. */
  async function goHome() {
    const isHome = () => screen.visible().some((node) => labelOf(node) === '出餐');
    for (let steps = 0; steps < 10 && !isHome(); steps += 1) {
      screen.pressBack();
      await phone.rest();
    }
  }
}

function isButton({ viewName, props }) {
  const { accessible, accessibilityRole, accessibilityState } = props;
  return (
    accessible &&
    viewName !== FIELD &&
    BUTTONS.test(accessibilityRole) &&
    !accessibilityState?.disabled
  );
}

function isField({ viewName, props }) {
  return viewName === FIELD && props.editable !== false;
}

function nameOf(node) {
  return labelOf(node) || textOf(node) || node.props.placeholder;
}
