import type { Account } from '../core/account';
import type { Printer, Shop } from '../core/shop';
import { namesOfDays, type Storefront, shopPicture } from '../shops/storefront';

/** The account with its current shop, as `getInfoByToken` tells it. */
export function accountRecord(
  account: Account,
  shop: Shop,
  storefront: Storefront,
  origin: string,
) {
  const { category, region, hours } = storefront;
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
  const shown = {
    shop_name: shop.name,
    pic: shopPicture(shop, origin),
    is_open: shop.isOpen ? 1 : 0,
    is_self_take_new: storefront.modes,
    announcement: shop.announcement,
    introduction: shop.introduction,
    service_tel: shop.serviceTel,
    address: shop.address,
    ...region,
    longitude: storefront.longitude,
    latitude: storefront.latitude,
    threshold_amount: storefront.threshold,
    manage_category_id: category.id,
    manage_category_name: category.name,
    weeks_no: hours.map(({ days, slots }) => ({
      weeks: days.join(),
      weekstr: namesOfDays(days),
      open_setting: slots,
    })),
    delivery_area: storefront.tiers,
    avatar_cert: storefront.avatarReview && {
      ...storefront.avatarReview,
      avatar_url: new URL(storefront.avatarReview.avatar_url, origin).href,
    },
  };

  return {
    id: shop.id,
    ...business,
    ...shown,
    // Where the account itself was registered. Its shop may stand on another campus, for another merchant.
    school_id: 3300,
    commercial_id: 50200,
    mp: account.mobile,
    body_name: shop.businessCode === '30001' ? '个人' : '企业',
    is_jump: flag(account.shopIds.length > 1),
    shop_screen: flag(shop.hasPickupScreen),
    manual_order: flag(shop.hasPickupScreen),
    showSaasPdf: shop.hasAgreement ? 1 : undefined,
    printer: shop.printer && printerRecord(shop.printer),
    shop_detail: { id: shop.id, ...business, ...shown },
  };
}

const flag = (value: boolean) => (value ? '1' : '0');

export function printerRecord(printer: Printer) {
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
