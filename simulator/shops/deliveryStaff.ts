import type { ShopCall } from '../core/call';
import { perShop } from '../core/perShop';
import { Refusal } from '../core/refusal';
import { service } from '../core/service';

const { get, post } = service('transport');

/** The people who deliver for one shop. */
export const deliveryStaffOperations = [
  get('/app/saas/delivery/list', (call) => deliveryStaffOf(call)),

  post('/app/saas/delivery/add', (call) => {
    const staff = deliveryStaffOf(call);
    const member = readMember(call);
    if (staff.some(({ deliveryTel }) => deliveryTel === member.deliveryTel)) {
      throw new Refusal('该手机号已是本店配送员');
    }
    staff.push({ ...member, deliveryId: call.now.getTime(), cooperationStatus: '1' });
  }),

  post('/app/saas/delivery/modify', (call) => {
    const member = deliveryStaffOf(call).find(
      ({ deliveryId }) => String(deliveryId) === call.field('deliveryId'),
    );
    if (!member) throw new Refusal('配送员不存在');
    Object.assign(member, readMember(call), { cooperationStatus: call.field('cooperationStatus') });
    return { calculateChangeDesc: '保存成功，新的薪酬将于次日0点生效' };
  }),
];

export const deliveryStaffOf = perShop((shop) =>
  shop.isNew
    ? []
    : [
        {
          deliveryId: 7300401,
          deliveryName: '王小军',
          deliveryTel: '13900139001',
          deliveryFee: '3.50',
          calculateType: '0',
          cooperationStatus: '1',
        },
        {
          deliveryId: 7300402,
          deliveryName: '李雪',
          deliveryTel: '13900139002',
          deliveryFee: '22.00',
          calculateType: '1',
          cooperationStatus: '1',
        },
      ],
);

function readMember({ field }: ShopCall) {
  const member = {
    deliveryName: field('deliveryName'),
    deliveryTel: field('deliveryTel'),
    deliveryFee: field('deliveryFee'),
    calculateType: field('calculateType'),
  };
  if (!/^1\d{10}$/.test(member.deliveryTel)) throw new Refusal('手机号格式不正确');
  if (!(Number(member.deliveryFee) > 0)) throw new Refusal('薪酬需大于0');
  return member;
}
