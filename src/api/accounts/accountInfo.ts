import { idOf, idUnlessZero } from '../../util/id';
import {
  exact,
  type Field,
  filledText,
  firstOf,
  id,
  listOf,
  number,
  readBy,
  recordReader,
  text,
  trimmedText,
} from '../read';
import { normalizeOpenSettingSlotsFromApi, normalizeWeeksNoFromApi } from '../shop/openingHours';
import { type ApiRecord, asApiRecord, isApiRecord } from '../values';
import { normalizeAccountPrinterFromApi } from './accountPrinter';

/** The audit of the picture that a shop shows as its face. */
export type AvatarCert = ReturnType<typeof readAvatarCert>;

const readAvatarCert = recordReader({
  avatar_url: text('avatar_url'),
  audit_status: text('audit_status'),
  reason: text('reason'),
});

/** A tier of delivery: how far, and for what fee. */
export type DeliveryAreaEntry = ReturnType<typeof readDeliveryArea>;

const readDeliveryArea = recordReader({
  range: text('range'),
  delivery_fee: text('delivery_fee'),
  area: listOf((point) => point, 'area'),
  title: text('title'),
});

const deliveryArea = listOf(readDeliveryArea, 'delivery_area');
const timeText = trimmedText('time_str');

/** What an account says of its shop, either itself or in the shop detail. */
const shopFields = {
  shop_id: text(id('id', 'shop_id')),
  avatar_cert: readBy(
    (avatar) => (hasFields(avatar) ? readAvatarCert(avatar) : undefined),
    'avatar_cert',
  ),
  school_id: text(id('school_id')),
  commercial_id: text(id('commercial_id')),
  req_type: text('req_type'),
  shop_name: text('shop_name'),
  pic: text('pic'),
  is_open: number('is_open'),
  announcement: text('announcement'),
  service_tel: text('service_tel'),
  introduction: text('introduction'),
  open_time: text('open_time'),
  address: text('address'),
  province_id: text('province_id'),
  city_id: text('city_id'),
  district_id: text('district_id'),
  province: text('province'),
  city: text('city'),
  district: text('district'),
  threshold_amount: text('threshold_amount'),
  longitude: text('longitude'),
  latitude: text('latitude'),
  /** With its blanks: to one rule they matter. */
  business_code: firstOf((code) => (idOf(code) ? String(code) : undefined), 'business_code'),
  grove_keeper: text('grove_keeper'),
  is_service_provider: text('is_service_provider'),
  is_self_take_new: text('is_self_take_new'),
  delivery_type: text('delivery_type'),
  delivery_area: deliveryArea,
  deliveryArea,
  weeks_no: readBy(normalizeWeeksNoFromApi, 'weeks_no'),
  open_rules: trimmedText('open_rules'),
  open_setting: readBy(normalizeOpenSettingSlotsFromApi, 'open_setting'),
};

export type AccountShopDetail = ReturnType<typeof readShopDetail>;

const readShopDetail = recordReader({
  ...shopFields,
  supplier_id: text(id('supplier_id')),
  time_str: timeText,
  timeStr: timeText,
});

const accountTimeText: Field<string | undefined> = (account) =>
  orOfShop(timeText)(account) || undefined;

const readAccount = recordReader({
  ...allOrOfShop(shopFields),
  supplier_id: orOfShop(text(id('supplier_id'))),
  mp: orOfShop(text('mp')),
  /** "0" or absent: there is no other shop to switch to. */
  is_jump: text('is_jump'),
  /** "1": the shop has a pick-up screen. */
  shop_screen: text('shop_screen'),
  manual_order: text('manual_order'),
  /** "1": insured for punctual arrival. */
  punctual_arrive: text('punctual_arrive'),
  /** 1: the signed agreement can be opened. */
  showSaasPdf: number('showSaasPdf'),
  /** "0": the payout account is not bound yet. */
  saas_bank_status: text('saas_bank_status'),
  district_name: text('district_name'),
  body_name: text('body_name'),
  manage_category_name: orOfShop(filledText('manage_category_name')),
  manage_category_id: orOfShop(text(id('manage_category_id'))),
  time_str: accountTimeText,
  timeStr: accountTimeText,
  printer: readBy(normalizeAccountPrinterFromApi, orOfShop(exact('printer'))),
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

/** What the shop shows of itself; where the account leaves it blank, the shop detail may have it. */
export function shownOfShop(
  account: AccountInfo | undefined,
  name: 'shop_name' | 'introduction' | 'pic',
): string | undefined {
  return account?.[name]?.trim() || account?.shop_detail?.[name]?.trim() || undefined;
}

/** The ids under which the shop works. The account itself may belong to another campus or merchant. */
export function shopIdsIn({ shop_detail: shop, ...account }: AccountInfo) {
  const shopIds = [account.shop_id, shop?.shop_id, shop?.supplier_id, account.supplier_id];
  return {
    shopId: shopIds.find(idUnlessZero),
    schoolId: [shop?.school_id, account.school_id].find(idUnlessZero),
    commercialId: [shop?.commercial_id, account.commercial_id].find(idUnlessZero),
  };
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
