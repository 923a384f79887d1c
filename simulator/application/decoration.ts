import { printerRecord } from '../accounts/accountRecord';
import type { OpenCall } from '../core/call';
import { Refusal } from '../core/refusal';
import { service } from '../core/service';
import type { Shop } from '../core/shop';
import type { World } from '../core/world';
import { settlementAccountOf } from '../settlement/settlementAccount';
import { type AlbumGroup, albumOf, albumRecord } from '../shops/album';
import { shopPicture, storefrontOf } from '../shops/storefront';
import { findApplication } from './applications';
import { openShop } from './review';

const { post } = service('user_merchant', { access: 'open' });

/** How a shop that is being opened gets its face. */
export const decorationOperations = [
  post('/pub/commercial/settleDecorateInfo', (call) => {
    const shop = shopOf(call);
    const { shop_name, address, service_tel } = findApplication(call)?.saved ?? {};
    return {
      mp: call.data.mp,
      ...shopIds(shop),
      ...(shop ? decorationOf(shop, call) : { shop_name, address, service_tel }),
    };
  }),

  post('/pub/commercial/settleDecorateSave', (call) => {
    const { data, world, field } = call;
    const application = findApplication(call);
    // Who decorates before the review is through gets the shop for it.
    const shop = shopOf(call) ?? (application && openShop(world, application));
    if (!shop) throw new Refusal('未查询到入驻信息');
    const storefront = storefrontOf({ shop, world });

    if ('shop_name' in data) shop.name = field('shop_name');
    if ('service_tel' in data) shop.serviceTel = field('service_tel');
    if ('address' in data) shop.address = field('address');
    if ('announcement' in data) shop.announcement = field('announcement');
    if ('pic' in data) shop.picture = field('pic');
    if ('longitude' in data) storefront.longitude = field('longitude');
    if ('latitude' in data) storefront.latitude = field('latitude');
    if ('threshold_amount' in data) storefront.threshold = field('threshold_amount');
    if ('is_self_take_new' in data) storefront.modes = field('is_self_take_new');
    if ('delivery_type' in data) shop.deliveryType = field('delivery_type');
    if (Array.isArray(data.shop_images)) {
      albumOf({ shop, world }).groups = data.shop_images as AlbumGroup[];
    }
    if (Array.isArray(data.shop_open_setting)) {
      storefront.hours = [{ days: [1, 2, 3, 4, 5, 6, 7], slots: data.shop_open_setting }];
    }
    if (application && !application.tasksDone.includes('decorate')) {
      application.tasksDone.push('decorate');
    }
  }),
];

/** The shop that a mobile is opening; one that never applied has long had theirs. */
export function shopOf(call: OpenCall): Shop | undefined {
  const { world } = call;
  const application = findApplication(call);
  if (application?.stage !== undefined) return world.shopOf(application.shopId);
  const [shop] = (world.accountOf(call.field('mp'))?.shopIds ?? [])
    .flatMap((id) => world.shopOf(id) ?? [])
    .sort((one, other) => appliedAt(other, world) - appliedAt(one, world));
  if (!shop) throw new Refusal('未查询到入驻信息');
  return shop;
}

/** When the shop applied for its settlement account last: the service knows only one of a merchant. */
function appliedAt(shop: Shop, world: World): number {
  return settlementAccountOf({ shop, world }).sentAt?.getTime() ?? 0;
}

/** An application that has not led to a shop yet answers 0. */
export function shopIds(shop?: Shop) {
  return {
    shop_id: shop?.id ?? 0,
    commercial_id: shop?.commercialId ?? 0,
    school_id: shop?.schoolId ?? 0,
  };
}

function decorationOf(shop: Shop, { world, origin }: OpenCall) {
  const { longitude, latitude, threshold, hours, modes } = storefrontOf({ shop, world });
  const hasPicture = shop.picture || !shop.isNew;
  return {
    shop_base: {
      shop_name: shop.name,
      address: shop.address,
      service_tel: shop.serviceTel,
      pic: hasPicture ? shopPicture(shop, origin) : '',
      longitude,
      latitude,
      threshold_amount: threshold,
    },
    shop_images: albumRecord(albumOf({ shop, world }).groups, origin),
    open_setting: hours[0]?.slots ?? [],
    announcement: shop.announcement,
    delivery_type: shop.deliveryType,
    is_self_take_new: modes,
    printer: shop.printer && printerRecord(shop.printer),
  };
}
