import { steerReview } from './application/review';
import { chatBookOf } from './chat/chatBook';
import type { World } from './core/world';
import { fillMenu, menuOf } from './goods/menu';
import { addRareDishes } from './goods/rareDishes';
import { orderBookOf } from './orders/orderBook';
import { placeRareOrders } from './orders/rareOrders';
import { steerRefund } from './orders/refunds';
import { pushTo } from './push/phones';
import { failedPayoutsOf } from './settlement/settlement';
import { decideSettlementAccount } from './settlement/settlementAccount';
import { decideLicences } from './shops/licences';
import { plugPrinter } from './shops/printers';
import { decideAvatar } from './shops/storefront';

/**
 * What can be made to happen in the world from outside, as `POST /simulator/{name}` with the
 * settings as its body. What a row returns is answered. A test in process calls the families themselves.
 */
// biome-ignore lint/suspicious/noExplicitAny: A body may hold anything; a row that cannot use it throws.
export const STEERING: Record<string, (world: World, body: any) => unknown> = {
  orders(world, { count = 1, areRare, shopId }) {
    const at = world.at(shopId);
    if (areRare) placeRareOrders(orderBookOf(at), world.now());
    else orderBookOf(at).arrive(count);
    pushTo(at, { type: '500081' });
    return { shopId: at.shop.id, shopName: at.shop.name };
  },
  dishes(world, { count, categories, areRare, shopId }) {
    const menu = menuOf(world.at(shopId));
    if (areRare) addRareDishes(menu);
    else fillMenu(menu, count, categories);
  },
  refund: steerRefund,
  chat(world, { shopId, count = 1, ...message }) {
    for (let sent = 0; sent < count; sent += 1) chatBookOf(world.at(shopId)).receive(message);
  },
  settlementAccount(world, { reason, shopId }) {
    decideSettlementAccount(world, reason, shopId);
  },
  payout(world, { day, shopId }) {
    failedPayoutsOf(world.at(shopId)).add(day);
  },
  licences(world, { reason, shopId }) {
    decideLicences(world, reason, shopId);
  },
  avatar(world, { reason, shopId }) {
    decideAvatar(world, reason, shopId);
  },
  review: steerReview,
  push(world, { shopId, ...message }) {
    const phones = pushTo(world.at(shopId), message);
    if (phones === 0) throw new Error('No phone is registered for this shop.');
  },
  /** Makes a shop one of another kind. */
  shop(world, { shopId, ...fields }) {
    Object.assign(world.at(shopId).shop, fields);
  },
  printer: plugPrinter,
  lag(world, { ms }) {
    if (!(ms >= 0)) throw new Error('Say how many milliseconds.');
    world.lag = ms;
  },
};
