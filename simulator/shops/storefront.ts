import { perShop } from '../core/perShop';
import { FOREST_SCHOOL } from '../core/seeds';
import type { Shop } from '../core/shop';
import type { World } from '../core/world';
import { categoryOf } from './categories';

/** What a shop has set for its customers beside name, address and texts, which the shop itself holds. */
export interface Storefront {
  category: { id: string; name: string };
  region: Region;
  longitude: string;
  latitude: string;
  /** The least that is delivered, in yuan. */
  threshold: string;
  /** "111": delivery, pick-up and dine-in, each offered or not. */
  modes: string;
  hours: WeekHours[];
  tiers: DeliveryTier[];
  /** A picture that waits for its review, or was refused. */
  avatarReview?: { avatar_url: string; audit_status: '0' | '2'; reason: string };
}

interface Region {
  province: string;
  province_id: string;
  city: string;
  city_id: string;
  district: string;
  district_id: string;
}

interface WeekHours {
  /** From 1 for Monday. */
  days: number[];
  slots: Record<string, unknown>[];
}

export interface DeliveryTier {
  title: string;
  range: string;
  delivery_fee: string;
  area: { lat: string; lng: string }[];
}

/** A new shop has neither place nor hours nor areas yet. */
export const storefrontOf = perShop(
  (shop): Storefront => ({
    category: categoryOf(shop.category),
    region: {
      province: '湖北省',
      province_id: '420000',
      ...(shop.schoolId === FOREST_SCHOOL.schoolId
        ? { city: '神农架林区', city_id: '429021', district: '', district_id: '' }
        : { city: '江城市', city_id: '420100', district: '洪山区', district_id: '420111' }),
    },
    longitude: shop.isNew ? '' : '114.405210',
    latitude: shop.isNew ? '' : '30.512630',
    threshold: shop.isNew ? '' : '15.00',
    modes: '111',
    hours: shop.isNew ? [] : [{ days: [1, 2, 3, 4, 5, 6, 7], slots: SLOTS }],
    tiers: shop.isNew
      ? []
      : [tier('校内宿舍区', 1, '2.00', 0.006), tier('校外商圈', 2, '4.00', 0.014)],
    avatarReview:
      shop.businessCode === '10001'
        ? { avatar_url: '/h5/pictures/chef-hat-e8590c.png', audit_status: '0', reason: '' }
        : undefined,
  }),
);

const SLOTS = [
  { begin_time: '10:00', end_time: '14:00' },
  { begin_time: '16:30', end_time: '21:30' },
].map((slot) => ({
  ...slot,
  deadline: '30',
  open_setting_support_days: '1,2,3',
  pre_order: '1',
}));

function tier(title: string, place: number, fee: string, reach: number): DeliveryTier {
  const corners = [
    [1, -1],
    [1, 1],
    [-1, 1],
    [-1, -1],
  ];
  return {
    title,
    range: `配送范围 ${place}`,
    delivery_fee: fee,
    area: corners.map(([north = 0, east = 0]) => ({
      lat: (30.51263 + north * reach).toFixed(6),
      lng: (114.40521 + east * reach).toFixed(6),
    })),
  };
}

/** The platform's staff decide on a new picture of a shop: without a reason they agree. */
export function decideAvatar(world: World, reason = '', shopId?: number): void {
  const place = world.at(shopId);
  const storefront = storefrontOf(place);
  const review = storefront.avatarReview;
  if (!review) throw new Error('No picture of this shop waits for a review.');
  if (reason) {
    storefront.avatarReview = { ...review, audit_status: '2', reason };
  } else {
    place.shop.picture = review.avatar_url;
    storefront.avatarReview = undefined;
  }
}

/** The picture that customers see: an icon on a colour of its own, until the shop has set another. */
export function shopPicture({ id, market, groveKeeper, picture }: Shop, origin: string): string {
  if (picture) return new URL(picture, origin).href;
  const icon = market || groveKeeper ? 'store' : 'soup';
  const colour = ['e8590c', '2b8a3e', '1971c2', 'c2255c'][id % 4];
  return `${origin}/h5/pictures/${icon}-${colour}.png`;
}

const DAYS = ['周一', '周二', '周三', '周四', '周五', '周六', '周日'];

/** "周一、周二": the days by their names, which the app reads. */
export function namesOfDays(days: number[]): string {
  return days.map((day) => DAYS[day - 1]).join('、');
}
