import { activitySummary } from './activitySummary';

const summary = (detail: Record<string, unknown>) =>
  Object.fromEntries(activitySummary(detail).map(({ label, value }) => [label, value]));
const many = (count: number, tier: object) => Array.from({ length: count }, () => tier);

test.each<[Record<string, unknown>, Record<string, string>]>([
  [{ num_per_order: 9999, order_num_per_day: '5' }, { 单日可参与次数: '5' }],
  [{ valid_time: 36 }, { 有效时长: '36 小时' }],
  [{ status: 8 }, { 状态: '已开始' }],
  [{ status: 4 }, { 状态: '4' }],
  [
    { valid_time: 24, promotion_type: '12' },
    { 活动类型: '拼团活动（12）', 拼团截止: '24小时' },
  ],
  [
    { terminal: 1, partner: 5, is_auto_filter: 1 },
    { 覆盖端: 'APP', 参与人群: '值 5', 自动过滤: '是' },
  ],
  [
    { reduce_info: many(8, { meet_price: 20, cut_price: 5 }) },
    { 满减梯度: Array(6).fill('满20减5').join('；') },
  ],
  [{ reduce_info: many(8, { meet_price: 20 }) }, { 满减梯度: '共 8 档' }],
  [{ time_setting: 'x'.repeat(101) }, { 分时段: `${'x'.repeat(100)}…` }],
  [
    { activity_type: 99, type: 2, goods_list: [{ name: '米粉', discount: 8.5 }] },
    { 活动类型: '99', 参与商品: '1 个', 商品概要: '米粉 · 折扣 8.5' },
  ],
  [
    { coupon_list: many(3, { amount: 5, for_user: 1, ttl: '7' }) },
    {
      券档位: '共 3 条',
      首张券: '门槛 - · 面额 5',
      首张券人群: '平台新用户',
      首张券有效天数: '7',
    },
  ],
])('%j is summed up', (detail, rows) => {
  expect(summary(detail)).toEqual(rows);
});
