import { normalizeAccountPrinterFromApi } from '../session/printerPreferences';
import { normalizeOpenSettingSlotsFromApi, normalizeWeeksNoFromApi } from './openingHours';
import {
  type ApiRecord,
  asApiRecord,
  type Field,
  filledText,
  given,
  isApiRecord,
  listOf,
  number,
  recordReader,
  text,
  trimmedText,
} from './read';

/** The audit of the picture that a shop shows as its face. */
export type AvatarCert = ReturnType<typeof readAvatarCert>;

const readAvatarCert = recordReader({
  avatar_url: text('avatar_url', 'avatarUrl'),
  audit_status: text('audit_status', 'auditStatus'),
  reason: text('reason'),
});

/** A tier of delivery: how far, and for what fee. */
export type DeliveryAreaEntry = ReturnType<typeof readDeliveryArea>;

const readDeliveryArea = recordReader({
  range: text('range'),
  delivery_fee: text('delivery_fee', 'deliveryFee'),
  area: listOf((point) => point, 'area'),
  title: text('title'),
});

const deliveryArea = listOf(readDeliveryArea, 'delivery_area', 'deliveryArea');
const timeText = trimmedText('time_str', 'timeStr');

/** What an account says of its shop, either itself or in the shop detail. */
const shopFields = {
  shop_id: filledText('id', 'shop_id', 'shopId'),
  avatar_cert: (shop: ApiRecord) => {
    const avatar = shop.avatar_cert ?? shop.avatarCert;
    return hasFields(avatar) ? readAvatarCert(avatar) : undefined;
  },
  school_id: text('school_id', 'schoolId'),
  commercial_id: text('commercial_id', 'commercialId'),
  req_type: text('req_type', 'reqType'),
  shop_name: text('shop_name', 'shopName'),
  pic: text('pic'),
  is_open: number('is_open', 'isOpen'),
  announcement: text('announcement'),
  service_tel: text('service_tel', 'serviceTel'),
  introduction: text('introduction'),
  open_time: text('open_time', 'openTime'),
  address: text('address'),
  province_id: text('province_id', 'provinceId'),
  city_id: text('city_id', 'cityId'),
  district_id: text('district_id', 'districtId'),
  province: text('province'),
  city: text('city'),
  district: text('district'),
  threshold_amount: text('threshold_amount', 'thresholdAmount'),
  longitude: text('longitude'),
  latitude: text('latitude'),
  business_code: text('business_code', 'businessCode'),
  grove_keeper: text('grove_keeper', 'groveKeeper'),
  is_service_provider: text('is_service_provider', 'isServiceProvider'),
  is_self_take_new: text('is_self_take_new', 'isSelfTakeNew'),
  delivery_type: text('delivery_type', 'deliveryType'),
  delivery_area: deliveryArea,
  deliveryArea,
  weeks_no: (shop: ApiRecord) => normalizeWeeksNoFromApi(shop.weeks_no ?? shop.weeksNo),
  open_rules: trimmedText('open_rules', 'openRules'),
  open_setting: (shop: ApiRecord) =>
    normalizeOpenSettingSlotsFromApi(shop.open_setting ?? shop.openSetting),
};

export type AccountShopDetail = ReturnType<typeof readShopDetail>;

const readShopDetail = recordReader({
  ...shopFields,
  supplier_id: text('supplier_id', 'supplierId'),
  time_str: timeText,
  timeStr: timeText,
});

const accountTimeText: Field<string | undefined> = (account) =>
  orOfShop(timeText)(account) || undefined;

const readAccount = recordReader({
  ...allOrOfShop(shopFields),
  supplier_id: orOfShop(filledText('supplier_id', 'supplierId')),
  mp: orOfShop(text('mp')),
  /** "0" or absent: there is no other shop to switch to. */
  is_jump: text('is_jump', 'isJump'),
  /** "1": the shop has a pick-up screen. */
  shop_screen: text('shop_screen', 'shopScreen'),
  manual_order: text('manual_order', 'manualOrder'),
  /** "1": insured for punctual arrival. */
  punctual_arrive: text('punctual_arrive', 'punctualArrive'),
  /** 1: the signed agreement can be opened. */
  showSaasPdf: number('showSaasPdf', 'show_saas_pdf'),
  /** "0": the payout account is not bound yet. */
  saas_bank_status: text('saas_bank_status', 'saasBankStatus'),
  district_name: text('district_name', 'districtName'),
  body_name: text('body_name', 'bodyName'),
  manage_category_name: orOfShop(filledText('manage_category_name', 'manageCategoryName')),
  manage_category_id: orOfShop(filledText('manage_category_id', 'manageCategoryId')),
  time_str: accountTimeText,
  timeStr: accountTimeText,
  printer: (account) => normalizeAccountPrinterFromApi(orOfShop(given('printer'))(account)),
  shop_detail: (account) => {
    const shop = shopDetailOf(account);
    return hasFields(shop) ? readShopDetail(shop) : undefined;
  },
});

export type AccountInfo = ReturnType<typeof normalizeAccountInfoFromApi>;

/** The logged-in account and its current shop, from an account answer in any of its wrappings. */
export function normalizeAccountInfoFromApi(payload: unknown) {
  return readAccount(unwrap(asApiRecord(payload)));
}

const MOST_WRAPPINGS = 5;

/** Goes down into `data` while that is where the shop's id stands. */
function unwrap(payload: ApiRecord): ApiRecord {
  let account = payload;
  for (let level = 0; level < MOST_WRAPPINGS; level += 1) {
    const inner = account.data;
    if (!isApiRecord(inner)) break;
    const isOnlyWrapping = Object.keys(account).length === 1;
    if (!isOnlyWrapping && (shopFields.shop_id(account) || !shopFields.shop_id(inner))) break;
    account = inner;
  }
  return account;
}

function shopDetailOf(account: ApiRecord): ApiRecord {
  return asApiRecord(account.shop_detail ?? account.shopDetail);
}

/** The account's own field, else the same field of its shop detail. */
function orOfShop<T>(read: Field<T>): Field<T> {
  return (account) => read(account) ?? read(shopDetailOf(account));
}

function allOrOfShop<F extends Readonly<Record<string, Field<unknown>>>>(fields: F): F {
  return Object.fromEntries(
    Object.entries(fields).map(([name, read]) => [name, orOfShop(read)]),
  ) as F;
}

function hasFields(value: unknown): value is ApiRecord {
  return isApiRecord(value) && Object.keys(value).length > 0;
}
