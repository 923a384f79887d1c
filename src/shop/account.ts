import { useStore } from 'zustand';
import { useShallow } from 'zustand/react/shallow';
import { askAccountAnew, getAccountInfo } from '../api/accounts/account';
import type { AccountInfo } from '../api/accounts/accountInfo';
import { type AccountRoles, getAccountRoles } from '../api/accounts/accountRoles';
import { readAnswer } from '../api/outcome';
import { type ApiResult, noAnswer, wasSeen } from '../net/answer';
import { createShopLoad } from '../records/load';
import { type SaveOver, saveOver } from '../records/saveOver';
import { readToEdit } from '../records/underWay';
import { act } from '../ui/act';

/** The logged-in account and its shop, as every screen knows them. Load it again after a change. */
export const account = createShopLoad(async () => {
  const answer = await getAccountInfo();
  return answer.success ? { ...answer, data: withKnownCategory(answer.data) } : answer;
});

/** Some answers don't tell the category of the shop: then it is still what it was. */
function withKnownCategory(shop: AccountInfo): AccountInfo {
  const { data: known } = account.store.getState();
  if (shop.manage_category_id || shop.manage_category_name) return shop;
  if (!known || known.shop_id !== shop.shop_id) return shop;
  const { manage_category_id, manage_category_name } = known;
  return { ...shop, manage_category_id, manage_category_name };
}

/** Where an answer leaves something out, nobody has taken it away. */
function withKnown(shop: AccountInfo): AccountInfo {
  const told = Object.entries(shop).filter(([, value]) => value !== undefined);
  return { ...account.store.getState().data, ...Object.fromEntries(told) } as AccountInfo;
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
 * A look for `wasDone` of `act`: whether the account has by now what was sent. What is sent is the
 * `button` of the act, so that the look is never taken for another value.
 */
export async function accountHas(isSaved: (account: AccountInfo) => boolean) {
  askAccountAnew();
  return wasSeen(await getAccountInfo(), isSaved);
}

/**
 * The account as a form begins with it: read once no save is under way on the same thing. Where it can't be
 * read just now, what is known has all in it that was saved on this phone.
 */
export function accountToEdit(
  on: string | ((on: string) => boolean),
): Promise<ApiResult<AccountInfo>> {
  return readToEdit(on, async () => {
    await account.load();
    const { data, failure = noAnswer('') } = account.store.getState();
    return data ? { success: true, data } : failure;
  });
}

interface AccountSave<Part> extends Omit<SaveOver<Part>, 'read'> {
  /** What `accountToEdit` waits for, and `useActing`. */
  on: string;
  fault?: string;
  /** What the form changes of the account. */
  partOf: (shop: AccountInfo) => Part;
  /** The same as the account has it from then on. */
  toAccount: (part: Part) => Partial<AccountInfo>;
  onSaved: (part: Part) => void;
}

/**
 * Saves a part of the account of which the service takes the whole, as all opening hours. The next form begins
 * with what was saved, whether or not the account can be loaded again.
 */
export function saveAccount<Part>({
  on,
  fault,
  partOf,
  toAccount,
  onSaved,
  ...save
}: AccountSave<Part>): Promise<boolean> {
  return act<Part>({
    on,
    fault,
    ...saveOver({
      ...save,
      async read() {
        askAccountAnew();
        return readAnswer(await getAccountInfo(), (shop) => partOf(withKnown(shop)));
      },
    }),
    refused: '保存失败',
    onDone(part = save.typed) {
      changeAccount(toAccount(part));
      onSaved(part);
    },
    reload: account.load,
  });
}
