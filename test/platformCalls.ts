import { fieldReader } from '../simulator/core/call';
import { findOperation } from '../simulator/core/findOperation';
import type { World } from '../simulator/core/world';
import { OPERATIONS } from '../simulator/operations';

/** Asks the order service for a shop, the first seeded one unless named, once a call is judged. */
export function platformCalls(world: World, shopId?: number) {
  const { shop } = world.at(shopId);
  const account = world.accounts.find(({ shopIds }) => shopIds.includes(shop.id));
  if (!account) throw new Error('Nobody has this shop.');

  return (path: string, data: Record<string, unknown> = {}): unknown => {
    const called = { service: 'order_oc', path };
    const found =
      findOperation(OPERATIONS, { ...called, method: 'GET' }) ??
      findOperation(OPERATIONS, { ...called, method: 'POST' });
    if (!found) throw new Error(`Nothing answers ${path}.`);
    const field = fieldReader({ ...data, ...found.parts });
    const call = { world, data, field, now: world.now(), origin: '', account, shop };
    return found.operation.handle(call);
  };
}
