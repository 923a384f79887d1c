import { hasApplied } from '../application/applications';
import type { ShopCall } from '../core/call';
import { perShop } from '../core/perShop';
import { Refusal } from '../core/refusal';
import { service } from '../core/service';
import type { World } from '../core/world';

const { get, post } = service('user_merchant');

/** The account at the payment firm through which a shop is paid, and what helps to apply for it. */
export const settlementAccountOperations = [
  get('/saas/commercial/infoCenter', (call) => {
    if (call.field('id') !== String(call.shop.commercialId)) throw new Refusal('商户不存在');
    const { token: _, ...sent } = settlementAccountOf(call).application ?? {};
    return { ...(hasApplied(call) && knownOf(call)), ...sent };
  }),

  post('/pub/commercial/bindKqCenterSubmit', (call) => {
    const missing = REQUIRED.find((name) => !call.field(name).trim());
    if (missing) throw new Refusal(`缺少进件资料：${missing}`);
    if (call.field('commercial_id') !== String(call.shop.commercialId)) {
      throw new Refusal('商户与店铺不符');
    }
    const account = settlementAccountOf(call);
    if (account.state === 'reviewing') throw new Refusal('进件资料审核中，请勿重复提交');
    const application = { sentAt: call.now, application: call.data };
    Object.assign(account, { state: 'reviewing', reason: '', ...application });
  }),
];

interface SettlementAccount {
  /** Nothing while the shop has not applied in this world. */
  state?: 'reviewing' | 'approved' | 'refused';
  reason: string;
  sentAt?: Date;
  /** The fields as they were sent last. */
  application?: Record<string, unknown>;
}

export const settlementAccountOf = perShop((): SettlementAccount => ({ reason: '' }));

/** The payment firm decides: without a reason it agrees. */
export function decideSettlementAccount(world: World, reason = '', shopId?: number): void {
  const account = settlementAccountOf(world.at(shopId));
  if (account.state !== 'reviewing') throw new Error('This shop has not applied.');
  Object.assign(account, { state: reason ? 'refused' : 'approved', reason });
}

const REQUIRED = [
  ...['email', 'pay_name', 'pay_account', 'bank_id', 'bank_branch_id', 'bank_city_code'],
  ...['merchantName', 'legalName', 'mobile', 'idCardName', 'idCardNumber', 'idCardPerson'],
  ...['idCardNational', 'businessRegno', 'inDoorName', 'inDoorAddress', 'shop_id'],
];

/** What the application for the shop has told of the merchant: not the bank account. */
function knownOf({ account, shop, origin }: ShopCall) {
  const picture = (icon: string) => `${origin}/h5/pictures/${icon}-1971c2.png?w=640&h=400`;
  return {
    merchantName: shop.commercialName,
    legalName: account.name,
    merchantConstraintBusiness: '餐饮服务；食品销售',
    merchantAreaCode: '420111',
    merchantAddress: shop.address,
    mobile: account.mobile,
    idCardName: account.name,
    idCardNumber: '420111198606150038',
    cert_img_info: JSON.stringify({
      cert_front_img: picture('id-card'),
      cert_back_img: picture('shield-check'),
      id_begin_time: '2015-03-10',
      id_end_time: '2035-03-10',
    }),
    idCardPerson: picture('id-card'),
    idCardPersonFssId: '700101',
    idCardNational: picture('shield-check'),
    idCardNationalFssId: '700102',
    businessRegno: '92420111MA4KX7QW2E',
    licensePic: picture('file-badge'),
    licensePicFssId: '700103',
    inDoorName: shop.name,
    inDoorProvince: 420000,
    inDoorCity: 420100,
    inDoorArea: 420111,
    inDoorAddress: shop.address,
    head: picture('store'),
    headFssId: '700104',
  };
}
