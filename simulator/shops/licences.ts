import { hasApplied } from '../application/applications';
import type { ShopCall } from '../core/call';
import { perShop } from '../core/perShop';
import { Refusal } from '../core/refusal';
import { service } from '../core/service';
import type { Shop } from '../core/shop';
import type { World } from '../core/world';

const { post } = service('user_merchant');

/** The papers that allow a shop to sell food. */
export const licenceOperations = [
  post('/pub/aptitude/getinfo', (call) => {
    const { audit_status, objection, business, food } = licencesOf(call);
    if (audit_status === undefined) throw new Refusal('未查询到资质信息');
    return {
      audit_status,
      ...(objection && { objection }),
      license_list: business.map((row) => withOrigin(row, call.origin)),
      food_license_list: food.map((row) => withOrigin(row, call.origin)),
      license_pending_list: null,
    };
  }),

  post('/pub/aptitude/add', (call) => {
    Object.assign(licencesOf(call), {
      business: rowsOf(call.data.license_list),
      food: rowsOf(call.data.food_license_list),
      audit_status: 0,
      objection: '',
    });
  }),
];

/** The licences with which a shop applied are those that it has. */
export function adoptLicences(
  owner: { shop: Shop; world: World },
  { license_list, food_license_list }: Record<string, unknown>,
): void {
  const rowsIn = (list: unknown): Row[] =>
    typeof list === 'string' ? JSON.parse(list.replaceAll('{origin}', '')) : [];
  Object.assign(licencesOf(owner), {
    business: rowsIn(license_list),
    food: rowsIn(food_license_list),
    audit_status: 1,
  });
}

/** The photos of a shop's business licences. */
export function licencePhotosOf(call: ShopCall): unknown[] {
  return licencesOf(call).business.map((row) => withOrigin(row, call.origin).license);
}

type Row = Record<string, unknown>;

interface Licences {
  /** 0 under review, 1 passed, 2 refused, 3 expired, 4 nothing handed in. Who never applied has none. */
  audit_status?: number;
  objection: string;
  business: Row[];
  food: Row[];
}

export const licencesOf = perShop((shop, world): Licences => {
  if (shop.isNew) {
    const audit_status = hasApplied({ shop, world }) ? 4 : undefined;
    return { audit_status, objection: '', business: [], food: [] };
  }
  const holder = { org_name: shop.commercialName };
  return {
    ...(shop.businessCode === '10001'
      ? { audit_status: 2, objection: '食品经营许可证照片模糊，请重新拍摄' }
      : { audit_status: 1, objection: '' }),
    business: [
      {
        ...holder,
        license: '/h5/pictures/file-badge-1971c2.png?w=640&h=400',
        is_long: 1,
        license_expire: '',
        license_status: '1',
        license_expire_status: '1',
        credit_code: '92420111MA4KX7QW2E',
      },
    ],
    food: [
      {
        ...holder,
        food_license: '/h5/pictures/utensils-2b8a3e.png?w=640&h=400',
        is_food_long: 0,
        food_license_expire: '2028-06-30 00:00:00',
        food_license_status: '1',
        food_license_expire_status: '1',
        credit_code: 'JY24201110082317',
      },
    ],
  };
});

/** The platform's staff decide on what was handed in: without a reason they agree. */
export function decideLicences(world: World, reason = '', shopId?: number): void {
  const licences = licencesOf(world.at(shopId));
  if (licences.audit_status !== 0) throw new Error('This shop has handed in nothing.');
  Object.assign(licences, { audit_status: reason ? 2 : 1, objection: reason });
}

function rowsOf(value: unknown): Row[] {
  return Array.isArray(value) ? value : [];
}

/** Seeded pictures stand without their host. */
function withOrigin(row: Row, origin: string): Row {
  const whole = Object.entries(row).map(([name, value]) => [
    name,
    typeof value === 'string' && value.startsWith('/') ? origin + value : value,
  ]);
  return Object.fromEntries(whole);
}
