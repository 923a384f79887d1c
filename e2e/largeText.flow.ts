import { comeToRest, enlargeText, findCutTexts } from './largeText';
import { expect, type Merchant, test } from './merchant';

/** The commonest phone, with text as large as many set it. */
test.use({ viewport: { width: 360, height: 640 } });
const TEXT_SCALE = 1.3;

/** A number or a day is never cut, and no word lies on another. */
const MATTERS = /\d| \(on /;

interface Walk {
  who: string;
  mobile: string;
  /** The tab, then what one presses to get there. */
  pages: string;
}

const WALKS: Walk[] = [
  {
    who: 'an owner at the counter',
    mobile: '13800138000',
    pages: `
      订单列表
      订单列表 > 预订单
      订单列表 > 订单查询 > 查询
      订单列表 > 商品详情
      订单列表 > 消息中心
      订单列表 > 消息中心 > 系统升级
      订单列表 > 消息中心 > 会话
      订单列表 > 消息中心 > 会话 > 蒋先生
      待处理
      待处理 > 退款单详情
      待处理 > 退款单详情 > 同意用户退款
      待处理 > 退款单详情 > 修改退款商品
      出餐
      出餐 > 今日订单
      店铺运营`,
  },
  {
    who: 'an owner with the menu and its figures',
    mobile: '13800138000',
    pages: `
      店铺运营 > 商品管理
      店铺运营 > 商品管理 > 批量管理
      店铺运营 > 商品管理 > 编辑商品
      店铺运营 > 商品管理 > 编辑商品 > 编辑规格
      店铺运营 > 商品管理 > 库存 > 自定义库存
      店铺运营 > 商品管理 > 规格管理
      店铺运营 > 商品管理 > 商品排序
      店铺运营 > 商品管理 > 管理分类
      店铺运营 > 商品管理 > 拍菜单
      店铺运营 > 用户评价
      店铺运营 > 营业数据 > 订单列表
      店铺运营 > 营业数据 > 商品统计
      店铺运营 > 营业数据 > 销售统计
      店铺运营 > 营业数据 > 退款统计`,
  },
  {
    who: 'an owner with the money and the promotions',
    mobile: '13800138000',
    pages: `
      店铺运营 > 结算统计
      店铺运营 > 结算统计 > 今日预计收入
      店铺运营 > 结算统计 > 今日预计收入 > 普通订单
      店铺运营 > 结算统计 > 订单销量
      店铺运营 > 结算统计 > 全部历史结算记录
      店铺运营 > 我的活动 > 已创建的活动
      店铺运营 > 我的活动 > 已创建的活动 > 下周九折
      店铺运营 > 我的活动 > 已创建的活动 > 下周九折 > 编辑活动
      店铺运营 > 我的活动 > 已创建的活动 > 周末拼团 > 编辑活动
      店铺运营 > 我的活动 > 已创建的活动 > 周末领券
      店铺运营 > 我的活动 > 店内领券 > 点击创建活动
      店铺运营 > 平台活动 > 查看详情`,
  },
  {
    who: 'an owner with packages, insurance and tables',
    mobile: '13800138000',
    pages: `
      店铺运营 > 商品派发
      店铺运营 > 店铺推广 > 开学季曝光套餐
      店铺运营 > 店铺推广 > 购买记录
      店铺运营 > 商家保险
      店铺运营 > 商家保险 > 投保明细
      店铺运营 > 取餐大屏
      店铺运营 > 扫码点餐
      店铺运营 > 扫码点餐 > 编辑桌贴1
      店铺运营 > 扫码点餐 > 下载桌贴1
      店铺运营 > 一键推广
      店铺运营 > 订单核销`,
  },
  {
    who: 'an owner who sets up the shop',
    mobile: '13800138000',
    pages: `
      我的
      我的 > 切换店铺
      我的 > 店铺管理
      我的 > 店铺管理 > 营业时段
      我的 > 店铺管理 > 所在区域
      我的 > 店铺管理 > 店铺照片
      我的 > 店铺管理 > 配送信息 > 含起送价与配送范围
      我的 > 店铺管理 > 配送信息 > 管理配送人员
      我的 > 店铺管理 > 营业证件
      我的 > 打印设置
      我的 > 联系业务经理
      我的 > 我的收款账户
      我的 > 合作费用与sass推广
      我的 > 意见反馈
      店铺运营 > 开店进度
      店铺运营 > 开店进度 > 入驻资料
      店铺运营 > 开店进度 > 店铺装修`,
  },
  {
    who: 'a canteen stall',
    mobile: '13800138001',
    pages: `
      店铺运营 > 商品管理
      店铺运营 > 商品管理 > 编辑规格
      店铺运营 > 营业数据 > 销售统计`,
  },
  {
    who: 'a grove keeper',
    mobile: '13800138002',
    pages: `
      我的
      我的 > 守苑人打款明细
      我的 > 支付宝账号`,
  },
];

for (const { who, mobile, pages } of WALKS) {
  test(`${who} reads every number on a small phone with large text`, async ({ merchant, page }) => {
    await enlargeText(page, TEXT_SCALE);
    await merchant.arrive(mobile);
    const cut: string[] = [];
    for (const way of pages.trim().split(/\s*\n\s*/)) {
      await walk(merchant, way.split(' > '));
      const texts = await findCutTexts(page);
      cut.push(...texts.filter((text) => MATTERS.test(text)).map((text) => `${way}: ${text}`));
    }
    expect(cut).toEqual([]);
  });
}

async function walk(merchant: Merchant, [home = '', ...steps]: string[]) {
  const { page } = merchant;
  const hub = page.getByRole('heading', { name: '开店进度' });
  // What is open closes, one after the other, until the tabs are there.
  await expect(async () => {
    const isHome =
      (await page.getByRole('dialog').count()) === 0 && (await merchant.tab(home).isVisible());
    // 开店进度 leaves the back key to the tabs below it.
    if (await hub.isVisible()) await merchant.press('返回');
    else if (!isHome) await page.keyboard.press('Escape');
    expect(isHome).toBe(true);
  }).toPass({ intervals: [50] });
  await merchant.tab(home).click();
  for (const name of steps) {
    const button = page.getByRole('button', { name });
    const choice = page.getByRole('tab', { name }).or(page.getByRole('radio', { name }));
    await button.or(choice).first().click();
  }
  await comeToRest(page);
}
