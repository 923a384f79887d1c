import type { Account } from './account';
import { md5 } from './cipher';
import { type Opened, type Operation, Refusal } from './operation';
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
  access: Operation['access'],
  { data, supplierId }: Opened,
): { account?: Account; shop?: Shop } {
  if (access === 'open') return {};

  const account = world.accounts.find((candidate) => tokenOf(candidate) === data.token);
  if (!account) throw new Refusal('登录已失效，请重新登录');

  const named = namedShops(account, data, supplierId);
  if (named.some((id) => !account.shopIds.includes(Number(id)))) {
    throw new Refusal('无权操作该店铺');
  }
  if (access === 'shop' && !named.length) throw new Refusal('缺少店铺标识');

  const shop = world.shopOf(named[0] ?? world.lastShop.get(account.id) ?? account.shopIds[0]);
  if (shop) world.lastShop.set(account.id, shop.id);
  return { account, shop };
}

/** A few calls send the account's id as `shopId`; that names no shop. */
function namedShops(account: Account, data: Opened['data'], supplierId?: string): string[] {
  return [supplierId, data.supplierId, data.shop_id, data.shopId, data.shopCode]
    .filter((id) => id !== undefined && id !== null && id !== '')
    .map(String)
    .filter((id) => id !== String(account.id));
}
