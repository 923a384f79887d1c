import type { ShopCall } from '../core/call';
import { pageOf } from '../core/pageOf';
import { perShop } from '../core/perShop';
import { Refusal } from '../core/refusal';
import { service } from '../core/service';
import { dayOf } from '../core/stamp';
import { orderBookOf } from '../orders/orderBook';
import { licencePhotosOf } from '../shops/licences';
import { OFFERED, RUNNING } from './descriptions';

const merchant = service('user_merchant');
const orders = service('order_oc');

/** 准时达: a shop's deliveries are insured against coming late. */
export const insuranceOperations = [
  merchant.get('/pub/aptitude/getLicense', (call) => ({
    license: licencePhotosOf(call).map((license) => ({ license })),
  })),

  merchant.post('/pub/shop/getZsdConfig', () => ({
    is_show: true,
    title: '顾客是否承担保费',
    desc: '选择「是」后，每单保费 0.1 元由顾客支付',
  })),

  merchant.post('/pub/shop/openZSD', (call) => {
    const insurance = insuranceOf(call);
    const isOn = call.field('punctual_arrive') === '1';
    if (isOn) {
      const number = call.field('certificate_no');
      if (!['1', '2', '3', '4', '99'].includes(call.field('certificate_type'))) {
        throw new Refusal('主体类型有误');
      }
      if (!/^[0-9A-Z]{8,20}$/.test(number)) throw new Refusal('证件编号格式有误');
      if (!['0', '1'].includes(call.field('insurance_status'))) throw new Refusal('保费设置有误');
      insurance.certificate = number;
    }
    insurance.isOn = isOn;
  }),

  orders.get('/merchant/punctual/description', () => OFFERED),
  orders.get('/merchant/punctual/open/description', () => RUNNING),

  orders.get('/merchant/punctual/order/list', (call) =>
    pageOf(insuredOrders(call), call, ({ id, paidAt }) => ({
      orderCode: id,
      premium: '0.10',
      inputDate: Math.floor(paidAt.getTime() / 1000),
    })),
  ),

  orders.get('/merchant/punctual/order/pdf', (call) => {
    const { id } = orderBookOf(call).find(call.field('orderCode'));
    return { url: documentAt(call, `电子保单-订单号 ${id}`) };
  }),

  orders.get('/merchant/punctual/authorization', (call) => {
    const name = call.field('supplierName');
    if (name !== call.shop.name) throw new Refusal('店铺名称有误');
    return { url: documentAt(call, `被保险人授权书-被保险人：${name}`) };
  }),
];

export const insuranceOf = perShop((shop): { isOn: boolean; certificate?: string } => ({
  isOn: shop.id === INSURED_SHOP,
}));

const INSURED_SHOP = 1068231;

/** Those of the last days that were brought to customers. */
function insuredOrders(call: ShopCall) {
  if (call.shop.id !== INSURED_SHOP) return [];
  const weekAgo = new Date(call.now.getTime() - 7 * 24 * 3_600_000);
  return orderBookOf(call)
    .paidBetween(dayOf(weekAgo), dayOf(call.now))
    .filter(({ kind, status }) => kind === 0 && status === 2002);
}

function documentAt({ origin }: ShopCall, name: string): string {
  return encodeURI(`${origin}/h5/documents/${name}.pdf`);
}
