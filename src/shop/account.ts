import { useStore } from 'zustand';
import { useShallow } from 'zustand/react/shallow';
import { askAccountAnew, getAccountInfo } from '../api/accounts/account';
import type { AccountInfo } from '../api/accounts/accountInfo';
import { type AccountRoles, getAccountRoles } from '../api/accounts/accountRoles';
import { readAnswer } from '../api/outcome';
import type { ManageCategory } from '../api/shop/shopProfile';
import { type ApiResult, wasSeen } from '../net/answer';
import { createShopLoad, type LoadState } from '../records/load';
import { keptForShop } from '../session/keptForShop';

/** The logged-in account and its shop, as every screen knows them. Load it again after a change. */
export const account = createShopLoad(readAccount);

/** What the service says now. */
export async function readAccount(): Promise<ApiResult<AccountInfo>> {
  return readAnswer(await getAccountInfo(), withKnownCategory);
}

/** Some answers don't tell the category of the shop, or for a while the one before: it is what it was here. */
function withKnownCategory(shop: AccountInfo): AccountInfo {
  const { data: known } = account.store.getState();
  if (!known || known.shop_id !== shop.shop_id) return shop;
  const { manage_category_id: id, manage_category_name: name } = shop;
  const isFormer = Date.now() < former.now.until && id === former.now.id;
  return (id || name) && !isFormer ? shop : { ...shop, ...categoryOf(known) };
}

/** The category before the one that was chosen on this phone. */
const former = keptForShop<{ id?: string; until: number }>(() => ({ until: 0 }));
const LAG_MS = 60_000;

/** Another category was saved: opening hours that are saved next bring it along. */
export function changeCategory(chosen: ManageCategory): void {
  const id = account.store.getState().data?.manage_category_id;
  former.now = { id, until: Date.now() + LAG_MS };
  changeAccount(chosen);
}

function categoryOf({ manage_category_id, manage_category_name }: AccountInfo) {
  return { manage_category_id, manage_category_name };
}

/**
 * Whether it is known what kind of merchant this is. Who is still opening their first shop may have no account
 * yet, which only a refusal can mean.
 */
export function isAccountTold({ data, failure }: LoadState<AccountInfo>): boolean {
  return data !== undefined || (failure !== undefined && !failure.kind);
}

/** Missing until it was loaded. */
export function useAccount(): AccountInfo | undefined {
  return useStore(account.store, ({ data }) => data);
}

/**
 * What kind of merchant it is, for what a screen offers to some of them only. An account that is loaded
 * again redraws nothing unless this has changed.
 */
export function useAccountRoles(): AccountRoles {
  return useStore(
    account.store,
    useShallow(({ data }) => getAccountRoles(data)),
  );
}

/** A change that is known to be done shows at once, also when the account can't be read again. */
export function changeAccount(change: Partial<AccountInfo>): void {
  const { data } = account.store.getState();
  if (data) account.set({ ...data, ...change });
}

/**
 * A look for `wasDone` of `act`: whether the account has by now what was `wanted`.
 */
export async function accountHas(isSaved: (account: AccountInfo) => boolean) {
  askAccountAnew();
  return wasSeen(await getAccountInfo(), isSaved);
}
