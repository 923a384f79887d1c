import { type AppEvent, createEvent } from '../platform/eventBus';
import { together } from '../util/together';

/** Orders came or changed elsewhere: the tab in sight turns to the latest days, where they stand. */
export const ordersChanged = createEvent('latestTwoDaysRefresh');

/** The merchant was told that a customer asks for a refund. */
export const refundTold = createEvent('refundTold');

/** `noteOrder` has more to tell of an order: every list that shows it hears which one it is. */
export const orderNoted = createEvent<[orderId: string]>('changeMealState');

/** An order was cancelled, made or taken on this phone: the tabs turn to the latest days, and to the meals to make. */
export const orderHandled = createEvent('orderHandled');

/** Something has become of an order, and only the service's lists will tell what. */
export const orderUnclear = createEvent('orderUnclear');

/** The order tab shows other days, or the other kind of orders. */
export const orderScopeChanged = createEvent('orderListDateScopeChanged');

/** A promotion was made: 我的活动 opens the list in which it stands now. */
export const activityCreated = createEvent('createActivityNoti');

/** A merchant has logged in, or has entered another shop: all that is shown starts anew. */
export const shopChanged = createEndOfShop('accountOrShopChanged');

/**
 * Leads to the login page, as where a login has expired: the app ends the login that is stored, with all
 * that a logout does.
 *
 *   <Button label="登录已过期，请重新登录" onPress={backToLogin.emit} />
 */
export const backToLogin = createEvent('backToLogin');

/** The login has ended: nothing of it may be left for whoever logs in next. */
export const loggedOut = createEndOfShop('loggedOut');

/**
 * For whatever is kept of the open shop: at a logout, a login, and when another shop is entered, it is
 * time to forget it.
 */
export function listenToNewOwner(forget: () => void): () => void {
  return together(loggedOut.listen(forget), shopChanged.listen(forget));
}

/** An event upon which the shop that was open is left, for those who listen to it, too. */
function createEndOfShop(name: string): AppEvent {
  const { listen, emit } = createEvent(name);
  return {
    listen,
    emit() {
      visit = {};
      emit();
    },
  };
}

/** The stay in the open shop. Between two shops there is none. */
let visit: object | undefined = {};

/**
 * Called as soon as a merchant leaves a shop, while the next one is stored. From now on no answer about the
 * former shop counts, and nothing is sent, neither what was begun there nor what is pressed before the next
 * one is in sight. Whoever calls it goes on to `shopChanged.emit()`, also where the other shop could not be
 * stored: every page begins anew.
 */
export function leaveShop(): void {
  visit = undefined;
}

/**
 * Asked after each wait, the ticket tells whether the same merchant still has the same shop open. If not,
 * the answer is dropped: it would show, or change, something of one shop in another.
 *
 *   const isSameShop = takeShopTicket();
 *   const answer = await send();
 *   if (!isSameShop()) return;
 */
export function takeShopTicket(): () => boolean {
  const mine = visit;
  return () => mine !== undefined && mine === visit;
}
