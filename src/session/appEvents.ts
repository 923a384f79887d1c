import { emitEvent, listenToEvent, type Subscription } from '../platform/eventBus';
import { quietly } from '../util/quietly';

export const EVT_ACCOUNT_OR_SHOP_CHANGED = 'accountOrShopChanged';
export const EVT_LOGGED_OUT = 'loggedOut';
export const EVT_LATEST_TWO_DAYS_REFRESH = 'latestTwoDaysRefresh';
/** Carries the order's id. */
export const EVT_CHANGE_MEAL_STATUS = 'changeMealState';
export const EVT_ORDER_LIST_DATE_SCOPE_CHANGED = 'orderListDateScopeChanged';
export const EVT_CREATE_ACTIVITY_NOTI = 'createActivityNoti';

export const emitOrderListDateScopeChanged = () => emitEvent(EVT_ORDER_LIST_DATE_SCOPE_CHANGED);
export const emitCreateActivityNoti = () => emitEvent(EVT_CREATE_ACTIVITY_NOTI);

/** Orders changed. What the merchant did on this phone leaves them the day that they look at. */
export function emitLatestTwoDaysRefresh(change?: 'byMerchant'): void {
  emitEvent(EVT_LATEST_TWO_DAYS_REFRESH, change);
}

let accountChanges = 0;

/**
 * "chosen": a merchant logged in or went to another shop, and all that is shown belongs to the shop
 * before. "learned": an open task has found out which shop it is about. The task goes on and its answers
 * count; what lies behind it starts anew.
 */
export type ShopChange = 'chosen' | 'learned';

export function emitAccountOrShopChanged(change: ShopChange = 'chosen'): void {
  if (change === 'chosen') accountChanges += 1;
  emitEvent(EVT_ACCOUNT_OR_SHOP_CHANGED, change);
}

/** Hears when somebody else or another shop is chosen, and when the merchant logs out. */
export function listenToNewOwner(forget: () => void): () => void {
  const listeners = [
    addSafeDeviceListener(EVT_LOGGED_OUT, forget),
    addSafeDeviceListener(
      EVT_ACCOUNT_OR_SHOP_CHANGED,
      (change) => change !== 'learned' && forget(),
    ),
  ];
  return () => {
    for (const listener of listeners) listener.remove();
  };
}

/**
 * The merchant is about to choose another shop: what is under way for this one must neither be told nor
 * sent on. `emitAccountOrShopChanged` follows in any case.
 */
export function leaveShop(): void {
  accountChanges += 1;
}

export function emitLoggedOut(): void {
  accountChanges += 1;
  emitEvent(EVT_LOGGED_OUT);
}

/**
 * Answers that come after a logout, a login or a shop switch belong to nobody any more:
 *
 *   const isSameShop = takeShopTicket();
 *   const answer = await send();
 *   if (!isSameShop()) return;
 */
export function takeShopTicket(): () => boolean {
  const mine = accountChanges;
  return () => mine === accountChanges;
}

export function emitChangeMealStatus(orderId?: string | null): void {
  if (orderId) emitEvent(EVT_CHANGE_MEAL_STATUS, orderId);
}

/** Subscribes to an app-wide event. A failing handler reaches neither the emitter nor the others. */
export function addSafeDeviceListener(
  name: string,
  handler: (...values: unknown[]) => unknown,
): Subscription {
  return listenToEvent(name, (...values) => quietly(() => handler(...values)));
}
