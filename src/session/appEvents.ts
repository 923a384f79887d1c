import { createEvent } from '../platform/eventBus';
import { together } from '../util/together';

/** Orders came or changed. Lists go back to the latest days, unless the merchant changed an order here. */
export const ordersChanged = createEvent<[change?: 'byMerchant']>('latestTwoDaysRefresh');

/** A meal is ready, or was taken. */
export const mealChanged = createEvent<[orderId: string]>('changeMealState');

/** The order tab shows other days, or the other kind of orders. */
export const orderScopeChanged = createEvent('orderListDateScopeChanged');

/** A promotion was made, and wants to be seen among the others. */
export const activityCreated = createEvent('createActivityNoti');

/**
 * "chosen": a merchant logged in or went to another shop, and all that is shown belongs to the shop
 * before. "learned": an open task has found out which shop it is about. The task goes on and its answers
 * count; what lies behind it starts anew.
 */
export type ShopChange = 'chosen' | 'learned';

const accountOrShopChanged = createEvent<[change: ShopChange]>('accountOrShopChanged');

/** Another account or shop is open. */
export const shopChanged = {
  listen: accountOrShopChanged.listen,
  emit(change: ShopChange = 'chosen'): void {
    if (change === 'chosen') leaveShop();
    accountOrShopChanged.emit(change);
  },
};

/**
 * Leads to the login page, as where a login has expired: the app ends the login that is stored, with all
 * that a logout does.
 *
 *   <Button label="登录已过期，请重新登录" onPress={backToLogin.emit} />
 */
export const backToLogin = createEvent('backToLogin');

const sessionEnded = createEvent('loggedOut');

export const loggedOut = {
  listen: sessionEnded.listen,
  emit(): void {
    leaveShop();
    sessionEnded.emit();
  },
};

/** Hears when somebody else or another shop is chosen, and when the merchant logs out. */
export function listenToNewOwner(forget: () => void): () => void {
  return together(
    loggedOut.listen(forget),
    shopChanged.listen((change) => change === 'chosen' && forget()),
  );
}

let shopsLeft = 0;

/**
 * The merchant is about to choose another shop: what is under way for this one must neither be told nor
 * sent on. `shopChanged` follows in any case.
 */
export function leaveShop(): void {
  shopsLeft += 1;
}

/**
 * Answers that come after a logout, a login or a shop switch belong to nobody any more:
 *
 *   const isSameShop = takeShopTicket();
 *   const answer = await send();
 *   if (!isSameShop()) return;
 */
export function takeShopTicket(): () => boolean {
  const mine = shopsLeft;
  return () => mine === shopsLeft;
}
