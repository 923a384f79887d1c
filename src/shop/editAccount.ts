import { askAccountAnew } from '../api/accounts/account';
import type { AccountInfo } from '../api/accounts/accountInfo';
import { readAnswer } from '../api/outcome';
import { type ApiResult, noAnswer } from '../net/answer';
import { type SaveOver, saveOver } from '../records/saveOver';
import { readToEdit } from '../records/underWay';
import { act } from '../ui/act';
import { account, changeAccount, readAccount } from './account';

/**
 * The account as a form begins with it: read once no save is under way on the same thing. Where it can't be
 * read just now, what is known has all in it that was saved on this phone.
 *
 *   <Opened by={() => accountToEdit(FEES)}>{(shop) => <FeesForm shop={shop} />}</Opened>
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
  /** Names it to a merchant who has gone on meanwhile. */
  about: string;
  fault?: string;
  /** What the form changes of the account. */
  partOf: (shop: AccountInfo) => Part;
  /** The same as the account has it from then on. */
  toAccount: (part: Part) => Partial<AccountInfo>;
  onSaved: (part: Part) => void;
}

/**
 * Saves a part of the account of which the service takes the whole, as all delivery fees. The next form begins
 * with what was saved, whether or not the account can be loaded again.
 *
 *   const changes = changesSince(feesOf(shop)); // as the form opens
 *   saveAccount({ on: FEES, about: '配送费', partOf: feesOf, changes, typed, send, toAccount, onSaved });
 */
export function saveAccount<Part>({
  on,
  about,
  fault,
  partOf,
  toAccount,
  onSaved,
  ...save
}: AccountSave<Part>): Promise<boolean> {
  return act<Part>({
    on,
    about,
    fault,
    send: () =>
      saveOver({
        ...save,
        async read() {
          askAccountAnew();
          return readAnswer(await readAccount(), (shop) => partOf(withKnown(shop)));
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

/** Where an answer leaves something out, nobody has taken it away. */
function withKnown(shop: AccountInfo): AccountInfo {
  const told = Object.entries(shop).filter(([, value]) => value !== undefined);
  return { ...account.store.getState().data, ...Object.fromEntries(told) } as AccountInfo;
}
