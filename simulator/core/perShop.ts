import type { Account } from './account';
import { Refusal } from './refusal';
import type { Shop } from './shop';
import type { World } from './world';

/**
 * State that a family keeps for each shop. It is made when somebody first asks for it, and anew
 * after a reset:
 *
 *     const reviewsOf = perShop((shop, world) => seededReviews(shop, world));
 *
 * A handler then calls `reviewsOf(call)`, a test `reviewsOf(simulator.world.at(shopId))`.
 */
export function perShop<State>(create: (shop: Shop, world: World) => State) {
  const stateOf = keep(create);
  return ({ shop, world }: { shop?: Shop; world: World }): State => {
    if (!shop) throw new Refusal('缺少店铺标识');
    return stateOf(shop, world);
  };
}

/** The same for each account. */
export function perAccount<State>(create: (account: Account, world: World) => State) {
  const stateOf = keep(create);
  return ({ account, world }: { account: Account; world: World }): State => stateOf(account, world);
}

/** The same for the whole platform. */
export function perWorld<State>(create: (world: World) => State) {
  const stateOf = keep(create);
  return ({ world }: { world: World }): State => stateOf(world, world);
}

/** Shops and accounts are new objects in a new world, so their old state goes with them. */
function keep<Owner extends object, State>(create: (owner: Owner, world: World) => State) {
  const states = new WeakMap<Owner, { state: State }>();
  return (owner: Owner, world: World): State => {
    const kept = states.get(owner) ?? { state: create(owner, world) };
    states.set(owner, kept);
    return kept.state;
  };
}
