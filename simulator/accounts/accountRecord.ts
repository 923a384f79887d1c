import type { Account } from '../core/account';
import type { Printer, Shop } from '../core/shop';

/** The account with its current shop, as `getInfoByToken` tells it. */
export function accountRecord(account: Account, shop: Shop, origin: string) {
  const business = {
    supplier_id: shop.id,
    school_id: shop.schoolId,
    commercial_id: shop.commercialId,
    business_code: shop.businessCode,
    grove_keeper: flag(shop.groveKeeper),
    is_service_provider: flag(shop.serviceProvider),
    delivery_type: shop.deliveryType,
    req_type: flag(shop.market),
  };
  const storefront = {
    shop_name: shop.name,
    pic: shopPicture(shop, origin),
    is_open: shop.isOpen ? 1 : 0,
    is_self_take_new: '111',
    announcement: shop.announcement,
    introduction: shop.introduction,
    service_tel: shop.serviceTel,
    address: shop.address,
    province: '湖北省',
    province_id: '420000',
    city: '江城市',
    city_id: '420100',
    district: '洪山区',
    district_id: '420111',
    longitude: '114.405210',
    latitude: '30.512630',
    threshold_amount: '15.00',
    manage_category_id: '12',
    manage_category_name: shop.category,
    open_time: '10:00-21:30',
    open_rules: '周一至周日',
    time_str: '周一至周日 10:00-14:00、16:30-21:30',
    weeks_no: [{ weeks: '1,2,3,4,5,6,7', weekstr: '周一至周日', open_setting: OPENING_SLOTS }],
    delivery_area: DELIVERY_TIERS,
  };

  return {
    id: shop.id,
    ...business,
    ...storefront,
    mp: account.mobile,
    body_name: shop.businessCode === '30001' ? '个人' : '企业',
    is_jump: flag(account.shopIds.length > 1),
    shop_screen: flag(shop.hasPickupScreen),
    manual_order: flag(shop.hasPickupScreen),
    saas_bank_status: '1',
    showSaasPdf: 1,
    printer: shop.printer && printerRecord(shop.printer),
    shop_detail: { id: shop.id, ...business, ...storefront },
  };
}

const flag = (value: boolean) => (value ? '1' : '0');

const OPENING_SLOTS = [
  { begin_time: '10:00', end_time: '14:00', deadline: '30', open_setting_support_days: '1,2,3' },
  { begin_time: '16:30', end_time: '21:30', deadline: '30', open_setting_support_days: '1,2,3' },
].map((slot) => ({ ...slot, pre_order: '1' }));

const DELIVERY_TIERS = [
  { range: '1000', delivery_fee: '2.00', title: '校内宿舍区', area: [] },
  { range: '2500', delivery_fee: '4.00', title: '校外商圈', area: [] },
];

function printerRecord(printer: Printer) {
  return {
    brand_id: printer.brandId,
    brand_name: printer.brandName,
    contact_number: printer.copies,
    remark_length: printer.remarkLength,
    ...(printer.brandId === 1
      ? { sn: printer.sn }
      : { machine_no: printer.machineNo, machine_key: printer.machineKey }),
  };
}

/** Drawn by the page host: an icon on a colour of its own. */
export function shopPicture({ id, market, groveKeeper }: Shop, origin: string): string {
  const icon = market || groveKeeper ? 'store' : 'soup';
  const colour = ['e8590c', '2b8a3e', '1971c2', 'c2255c'][id % 4];
  return `${origin}/h5/pictures/${icon}-${colour}.png`;
}
