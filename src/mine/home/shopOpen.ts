import type { AccountInfo } from '../../api/accounts/accountInfo';
import { changeShopOpen } from '../../api/shop/shopProfile';
import { account, accountHas, changeAccount } from '../../shop/account';
import { act } from '../../ui/act';

/** A shop of which nobody says otherwise is open. */
export function isShopOpen({ is_open = 1 }: Pick<AccountInfo, 'is_open'>): boolean {
  return is_open === 1;
}

/** Names the change for `useActing`: the switch is busy meanwhile. */
export const SHOP_OPEN = 'shop open';

/** Opens the shop to customers, or closes it. The switch turns once the service has agreed. */
export function setShopOpen(isOpen: boolean): Promise<boolean> {
  return act({
    on: SHOP_OPEN,
    turnsButton: true,
    send: () => changeShopOpen(isOpen),
    refused: '切换失败',
    about: '营业状态',
    wanted: isOpen,
    // Who is told to try again would turn it back.
    wasDone: () => accountHas((shop) => isShopOpen(shop) === isOpen),
    onDone: () => changeAccount({ is_open: isOpen ? 1 : 0 }),
    reload: account.load,
  });
}
