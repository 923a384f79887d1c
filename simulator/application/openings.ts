import type { OpenCall } from '../core/call';
import { service } from '../core/service';
import { menuOf, sizesOnSale } from '../goods/menu';
import { settlementAccountOf } from '../settlement/settlementAccount';
import { deliveryStaffOf } from '../shops/deliveryStaff';
import { storefrontOf } from '../shops/storefront';
import { OPENING_TASKS, type OpeningTask } from './application';
import { applicationOf, findApplication } from './applications';
import { shopIds, shopOf } from './decoration';

const { post } = service('user_merchant', { access: 'open' });

/** What an applicant needs until their shop is open. */
export const openingOperations = [
  post('/pub/commercial/settleOpenProgress', (call) => {
    const { shop, shopName, tasksDone } = openingOf(call);
    const review = shop && settlementAccountOf({ shop, world: call.world });
    const isDone = (key: OpeningTask) =>
      key === 'settle' && review?.state ? review.state === 'approved' : tasksDone.includes(key);
    const done = OPENING_TASKS.filter(isDone).length;
    return {
      ...shopIds(shop),
      shop_name: shopName ?? '',
      overall_percent: (done / OPENING_TASKS.length) * 100,
      completed_count: done,
      remaining_count: OPENING_TASKS.length - done,
      tasks: OPENING_TASKS.map((key) => ({
        ...taskRecord(key, isDone(key)),
        ...(key === 'settle' &&
          review?.state && { status_text: REVIEW[review.state], fail_reason: review.reason }),
      })),
    };
  }),

  post('/pub/commercial/settleIncomeEstimate', () => ({
    list: INCOME.map(([type_name, daily_order, unit_price], index) => ({
      type: index + 1,
      type_name,
      daily_order,
      unit_price,
    })),
  })),
];

/** How far the shop of a mobile is on its way to trading. */
function openingOf(call: OpenCall) {
  const { world } = call;
  const shop = shopOf(call);
  // Who has a shop may begin with its settlement account.
  const hasBegun = shop && settlementAccountOf({ shop, world }).state;
  const application = hasBegun ? findApplication(call) : applicationOf(call);
  const shopName = shop?.name ?? application?.saved.shop_name;
  const tasksDone = new Set(application?.tasksDone);
  if (shop) {
    const { dishes } = menuOf({ shop, world });
    if (dishes.some((dish) => sizesOnSale(dish).length > 0)) tasksDone.add('goods');
    const delivers = deliveryStaffOf({ shop, world }).length > 0;
    if (delivers && storefrontOf({ shop, world }).tiers.length > 0) tasksDone.add('delivery');
  }
  return { shop, shopName, tasksDone: [...tasksDone] };
}

function taskRecord(key: OpeningTask, isDone: boolean) {
  const [title, desc] = TASKS[key];
  return {
    task_key: key,
    title,
    desc,
    status: isDone ? 1 : 0,
    status_text: isDone ? '已完成' : '待完善',
    fail_reason: '',
  };
}

const TASKS: Record<OpeningTask, [title: string, desc: string]> = {
  apply: ['入驻资料', '主体、门店与资质已提交'],
  decorate: ['店铺装修', '门头照、公告与营业时间'],
  goods: ['上架商品', '至少上架一个商品'],
  settle: ['结算账户', '绑定收款账户，按日结算'],
  delivery: ['配送设置', '配送范围与配送人员'],
};

const REVIEW = { reviewing: '审核中', approved: '审核通过', refused: '审核未通过' };

const INCOME: [name: string, dailyOrders: number, unitPrice: number][] = [
  ['早餐', 135, 11],
  ['中餐', 110, 19],
  ['面食', 105, 15],
  ['奶茶', 120, 14],
  ['烧烤', 50, 48],
  ['甜品', 65, 23],
  ['轻食', 60, 28],
  ['西餐', 45, 42],
  ['超市便利', 80, 18],
];
