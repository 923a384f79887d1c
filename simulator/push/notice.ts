import { dayFrom } from '../core/dayFrom';
import type { Shop } from '../core/shop';
import type { World } from '../core/world';

/** What the platform tells a shop. */
export interface Notice {
  id: number;
  /** 1 announcement, 2 policy, 3 campaign, 4 settlement, 5 result of a review, 6 a lesson, which the app doesn't know. */
  category: 1 | 2 | 3 | 4 | 5 | 6;
  title: string;
  summary: string;
  /** HTML; "{origin}" stands for the platform's own address. */
  content: string;
  banner?: { title: string; subtitle?: string };
  action?: { text: string; url: string };
  at: Date;
  isRead: boolean;
  readers: number;
}

type Written = Omit<Notice, 'id' | 'at' | 'isRead' | 'readers'> & { daysAgo: number };

/** Newest first. The three newest are unread, and some older ones too. */
export function seededNotices(shop: Shop, world: World): Notice[] {
  const bills = Array.from({ length: 14 }, (_, index) => bill(dayFrom(world.now(), -index)));
  const written = [...WRITTEN, ...bills.map((each, daysAgo) => ({ ...each, daysAgo }))];
  return written
    .sort((one, other) => one.daysAgo - other.daysAgo)
    .map(({ daysAgo, ...notice }, index) => ({
      ...notice,
      id: shop.id * 100 + written.length - index,
      at: new Date(world.now().getTime() - (daysAgo * 24 * 60 + index * 7 + 5) * 60_000),
      isRead: index > 2 && index % 5 !== 0,
      readers: 1286 + daysAgo * 431,
    }));
}

function bill(day: Date): Omit<Written, 'daysAgo'> {
  const before = dayFrom(day, -1);
  const name = `${before.getMonth() + 1}月${before.getDate()}日`;
  return {
    category: 4,
    title: `${name}的账单已生成`,
    summary: `您的店铺${name}的账单已生成，可在结算统计中查看明细。`,
    content: `<p>您的店铺<b>${name}</b>的账单已生成。</p><p>款项将在下一个工作日打到您的收款账户。</p>`,
    action: { text: '查看结算统计', url: 'qivmerchant://settlement' },
  };
}

const WRITTEN: Written[] = [
  {
    daysAgo: 0,
    category: 1,
    title: '今晚 23:30 至次日 1:00 系统升级',
    summary: '升级期间暂停接单，已支付的订单不受影响，请提前安排出餐。',
    content: `<p>为了让午高峰接单更顺畅，平台将在今晚升级系统。</p>
      <ul><li>时间：<b>23:30 至次日 1:00</b></li><li>期间顾客无法下单</li>
      <li>已支付的订单照常配送</li></ul>
      <p>如有疑问请拨打 <a href="tel:4001234567">400-123-4567</a>，或查看
      <a href="{origin}/h5/theme/v1/h5/saas/help.html">帮助中心</a>。</p>`,
  },
  {
    daysAgo: 0,
    category: 3,
    title: '开学季满减活动报名中',
    summary: '平台补贴一半，参加的店铺将在首页获得展示位，名额有限。',
    content: `<p>开学前两周是全年单量最高的时段。报名的店铺，每单满减由<b>平台承担一半</b>。</p>
      <ol><li>在"平台活动"中选择"开学季满减"</li><li>确认档位</li><li>等待审核，一般当天完成</li></ol>`,
    banner: { title: '开学季满减', subtitle: '平台补贴 50%' },
    action: { text: '去报名', url: 'qivmerchant://platform_activity' },
  },
  {
    daysAgo: 1,
    category: 5,
    title: '食品经营许可证审核通过',
    summary: '您提交的食品经营许可证已审核通过，有效期至 2029 年 6 月。',
    content: '<p>您提交的食品经营许可证已审核通过。到期前 30 天我们会再次提醒您。</p>',
  },
  {
    daysAgo: 2,
    category: 2,
    title: '关于餐盒环保标准的通知',
    summary: '自下月起，外卖餐盒须使用可降解材料，请尽快更换库存。',
    content: `<h3>一、适用范围</h3><p>校园内所有提供外卖的店铺。</p>
      <h3>二、要求</h3><p>餐盒、餐具、打包袋须为可降解材料，并保留进货凭证备查。</p>
      <h3>三、时间</h3><p>自下月 1 日起执行，首月以提醒为主。</p>`,
    action: { text: '查看标准全文', url: '{origin}/h5/theme/v1/h5/protocol/businessTerms.html' },
  },
  {
    daysAgo: 4,
    category: 1,
    title: '期末考试周各食堂营业时间',
    summary: '考试周食堂延长营业到 22:00，请按需调整您的营业时间。',
    content: '<p>考试周期间各食堂延长营业到 22:00。</p>',
    action: { text: '调整营业时间', url: 'qivmerchant://mine/shop' },
  },
  {
    daysAgo: 5,
    category: 6,
    title: '三步拍出好看的菜品照片',
    summary: '自然光、干净的背景、四十五度角：照片好看的菜，下单多三成。',
    content: `<p>照片好看的菜，下单多<b>三成</b>。</p>
      <p><img src="{origin}/h5/pictures/soup-e8590c.png" alt="一碗汤"></p><p>靠近窗边，不用闪光灯。</p>`,
  },
  {
    daysAgo: 6,
    category: 3,
    title: '夜宵专场：21 点后订单免技术服务费',
    summary: '本月每天 21 点以后的订单，平台不收技术服务费。',
    content: '<p>无需报名，本月每天 21 点以后支付的订单自动生效。</p>',
  },
  {
    daysAgo: 9,
    category: 2,
    title: '食品安全自查表更新',
    summary: '新增冷藏温度记录一项，请每日填写。',
    content: '<p>自查表新增"冷藏温度记录"，请每天开店前填写一次，保留三个月。</p>',
  },
  {
    daysAgo: 12,
    category: 5,
    title: '店铺头像未通过审核',
    summary: '头像中含有联系方式，请更换后重新提交。',
    content: '<p>头像中含有联系方式，不符合展示规范。请更换后重新提交。</p>',
    action: { text: '去更换', url: 'qivmerchant://mine/shop' },
  },
  {
    daysAgo: 380,
    category: 1,
    title: '欢迎加入禾嘉乐',
    summary: '开店第一周，这几件事值得先做。',
    content: '<p>先把招牌菜的照片拍好，再把营业时间填准：这两件事最能带来订单。</p>',
  },
];
