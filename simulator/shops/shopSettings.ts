import type { ShopCall } from '../core/call';
import { perShop } from '../core/perShop';
import { Refusal } from '../core/refusal';
import { service } from '../core/service';
import type { Printer, Shop } from '../core/shop';
import type { World } from '../core/world';
import { isToMake } from '../orders/order';
import { orderBookOf } from '../orders/orderBook';
import { CATEGORIES } from './categories';
import { MANAGERS } from './managers';
import { PRINTER_BRANDS } from './printerBrands';
import { type DeliveryTier, shopPicture, storefrontOf } from './storefront';

const { get, post } = service('user_merchant');

/** What merchants set for their shops. All of it shows in the next account answer. */
export const shopSettingsOperations = [
  post(
    '/pub/shop/accountList',
    ({ account, shop: current, world, origin }) =>
      world.shops
        .filter(({ id }) => account.shopIds.includes(id))
        .map((shop) => ({
          id: shop.id,
          is_selected: shop === current ? '1' : '0',
          wait_deal_num: String(waitingIn(shop, world)),
          shop_detail: {
            shop_name: shop.name,
            pic: shopPicture(shop, origin),
            is_open: shop.isOpen ? 1 : 0,
            school_id: shop.schoolId,
            commercial_id: shop.commercialId,
          },
        })),
    { shopField: 'id' },
  ),

  post('/pub/shop/modify', modifyShop, { shopField: 'id' }),

  post('/pub/commercial/setting', (call) => {
    const { data, shop } = call;
    const storefront = storefrontOf(call);
    const base = recordOf(data.shop_base);
    const text = (name: string) => String(base[name] ?? '');

    if ('manage_category_id' in base) {
      storefront.category = {
        id: text('manage_category_id'),
        name: text('manage_category_name'),
      };
    }
    if ('address' in base) {
      shop.address = text('address');
      storefront.region = {
        province: text('province'),
        province_id: text('province_id'),
        city: text('city'),
        city_id: text('cy_id'),
        district: text('district'),
        district_id: text('district_id'),
      };
      storefront.longitude = text('longitude');
      storefront.latitude = text('latitude');
    }
    if ('threshold_amount' in base) storefront.threshold = text('threshold_amount');
    if (Array.isArray(data.delivery_area)) {
      storefront.tiers = data.delivery_area as DeliveryTier[];
    }
    if (Array.isArray(data.weeks_no)) {
      storefront.hours = data.weeks_no.map((group) => ({
        days: group.week_ids.map(Number),
        slots: group.shop_open_setting,
      }));
    }
  }),

  post('/pub/shop/costShare', ({ shop, origin }) => ({
    commission: [
      { title: '平台技术服务费', content: '实付金额的 3%' },
      { title: '每邀请一家店铺', content: '减免 0.2%，最多减至 1%' },
    ],
    list: shop.hasAgreement ? INVITED_SHOPS : [],
    url: `${origin}/h5/invitation.html?shop=${shop.id}`,
    title: '邀您入驻禾嘉乐',
    vice_title: `${shop.name}邀请您一起开店，首月免技术服务费`,
  })),

  get('/pub/commercial/signInfo', ({ shop, origin }) =>
    shop.hasAgreement
      ? {
          signFile: `${origin}/h5/documents/合作协议-${encodeURIComponent(shop.commercialName)}.pdf`,
        }
      : {},
  ),

  post(
    '/pub/commercial/settleBusinessManager',
    ({ shop }) => ({
      default_region: shop && shop.id % 2 === 0 ? 'north' : 'south',
      help_list: ['入驻、结算与活动问题', '门店运营与推广建议', '设备维修与配件申领'],
      list: MANAGERS,
    }),
    { access: 'token' },
  ),

  post('/pub/manager/info', () => ({ mp: MANAGERS[0]?.mobile, timUserId: MANAGERS[0]?.uid })),

  post('/pub/automeal/info', (call) => autoMealOf(call)),

  post('/pub/automeal/modify', (call) => {
    const { is_auto_meal, minutes } = call.data;
    Object.assign(autoMealOf(call), { is_auto_meal, minutes });
  }),

  // 0 shows the business terms among the settings.
  get('/pub/aggr/toast', ({ shop }) => ({ is_toast: shop.businessCode === '10001' ? 0 : 1 })),

  get('/pub/config/getConfig', ({ field }) => CONFIG[field('config_key')] ?? {}, {
    access: 'token',
  }),
];

const INVITED_SHOPS = [
  {
    shop_name: '阿婆热干面（北门店）',
    manage_category_name: '面食粉面',
    reduced_commission: '0.2%',
  },
  { shop_name: '一杯时光奶茶', manage_category_name: '奶茶果汁', reduced_commission: '0.2%' },
  { shop_name: '校园快印', reduced_commission: '0.1%' },
];

/** Whether meals for the hall count as made after some minutes. */
const autoMealOf = perShop(() => ({
  is_auto_meal: '0',
  minutes: '20',
  notice: '开启后，堂食订单到时自动出餐',
}));

/** What the platform's staff have set for all shops. */
const CONFIG: Record<string, unknown> = {
  /** "true" hides the packages that a shop can buy. */
  shop_extend: { is_hide: 'false' },
  commercial_manage_category: CATEGORIES.map(({ id, name }) => ({
    manage_category_id: id,
    manage_category_name: name,
  })),
};

/** One call for all of it: the open switch, a text, the picture, or the printer. */
function modifyShop(call: ShopCall): void {
  const { shop, data, field } = call;
  if ('brand_id' in data) {
    shop.printer = printerOf(call);
    return;
  }
  if ('is_open' in data) shop.isOpen = field('is_open') === '1';
  for (const [name, key] of Object.entries(TEXTS)) {
    if (name in data) shop[key] = field(name);
  }
  if (field('pic')) {
    if (shop.businessCode === '10001') {
      const review = { avatar_url: field('pic'), audit_status: '0', reason: '' } as const;
      storefrontOf(call).avatarReview = review;
    } else {
      shop.picture = field('pic');
    }
  }
}

const TEXTS = {
  shop_name: 'name',
  content: 'announcement',
  introduction: 'introduction',
  service_tel: 'serviceTel',
  address: 'address',
} as const satisfies Record<string, keyof Shop>;

/** What is not sent is cleared. */
function printerOf({ field }: ShopCall): Printer {
  const brand = PRINTER_BRANDS.find(({ id }) => String(id) === field('brand_id'));
  if (!brand) throw new Refusal('打印机型号不存在');
  const common = {
    brandName: brand.name,
    copies: Number(field('contact_number')) || 1,
    remarkLength: Number(field('remark_length')) || undefined,
  };
  return brand.id === 1
    ? { ...common, brandId: brand.id, sn: field('machine_no') }
    : {
        ...common,
        brandId: brand.id,
        machineNo: field('machine_no'),
        machineKey: field('machine_key'),
      };
}

function waitingIn(shop: Shop, world: World): number {
  return orderBookOf({ shop, world }).orders.filter(isToMake).length;
}

function recordOf(value: unknown): Record<string, unknown> {
  return typeof value === 'object' && value !== null ? { ...value } : {};
}
