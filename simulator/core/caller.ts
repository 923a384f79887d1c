import type { Account } from './account';
import type { Fields } from './call';
import { md5 } from './cipher';
import { perAccount } from './perShop';
import { Refusal } from './refusal';
import type { Operation } from './service';
import type { Shop } from './shop';
import type { World } from './world';

/**
 * A login's token. It follows from the account and its password, so that it outlives a restart of
 * the simulator and ends with the password.
 */
export function tokenOf(account: Account): string {
  return md5(`${account.id} ${account.password}`);
}

/** Tells who calls and for which shop, or refuses the call. */
export function judgeCaller(
  world: World,
  { access, shopField }: Operation,
  { fields, supplierId, headers }: { fields: Fields; supplierId?: string; headers: Headers },
): { account?: Account; shop?: Shop } {
  if (access === 'open') return {};

  const tokens = [
    ...TOKEN_FIELDS.map((name) => fields[name]),
    ...HEADERS.map((name) => headers.get(name)),
  ];
  const named = tokens.filter(isSent);
  const account = world.accounts.find((candidate) => tokenOf(candidate) === named[0]);
  if (!account || named.some((token) => token !== named[0])) {
    throw new Refusal('登录已失效，请重新登录');
  }

  const shopIds = [supplierId, ...[...SHOP_FIELDS, shopField ?? ''].map((name) => fields[name])]
    .flat()
    .filter(isSent)
    .flatMap((id) => String(id).split(','))
    // A few calls send the account's id as `shopId`; that names no shop.
    .filter((id) => id !== String(account.id));
  if (shopIds.some((id) => !account.shopIds.includes(Number(id)))) {
    throw new Refusal('无权操作该店铺');
  }
  if (access === 'shop' && !shopIds.length) throw new Refusal('缺少店铺标识');

  const last = lastShopOf({ world, account });
  const shop = world.shopOf(shopIds[0] ?? last.id ?? account.shopIds[0]);
  if (shop) last.id = shop.id;
  return { account, shop };
}

const TOKEN_FIELDS = ['token', 'login_token', 'merchantToken', 'user_token', 'tk'];
const HEADERS = ['token', 'tk', 'user_token'];

const SHOP_FIELDS = [
  'supplierId',
  'supplier_id',
  'shop_id',
  'shopId',
  'shopIds',
  'shopCode',
  'shopCodes',
  'operator',
  'merchant',
  'merchantId',
  'merchant_id',
];

const isSent = (value: unknown) => value !== undefined && value !== null && value !== '';

/** The shop that an account last worked for, for calls that name none. */
const lastShopOf = perAccount((): { id?: number } => ({}));
