import { readPlain } from '../core/envelope';
import { createMailboxes } from '../core/mailbox';
import { perWorld } from '../core/perShop';
import { service } from '../core/service';
import type { Shop } from '../core/shop';
import type { World } from '../core/world';

const plain = { read: readPlain, shopField: 'user_id' };
const push = service('push_java', plain);
const kit = service('push_kit', { access: 'open', read: readPlain });

/** Which phones are told of a shop, and the push kit for browsers, which have none. */
export const phoneOperations = [
  push.post('/mpns/v1/device', (call) => {
    phonesOf(call).set(call.field('device_token'), call.shop.id);
  }),
  push.del('/mpns/v1/device', (call) => {
    phonesOf(call).delete(call.field('device_token'));
  }),

  kit.get('/messages', async (call) => {
    const known = call.field('known');
    const mailbox = mailboxOf(call)(call.field('to'));
    return Response.json(await mailbox.read(known ? Number(known) : undefined));
  }),
];

/** The shop of each phone, by push token. A phone is told of the shop that it named last. */
export const phonesOf = perWorld(() => new Map<string, number>());

/** Sends a push message to all phones of a shop. Returns how many they are. */
export function pushTo({ shop, world }: { shop: Shop; world: World }, message: object): number {
  const phones = [...phonesOf({ world })].filter(([, shopId]) => shopId === shop.id);
  const sent = sentOf({ world });
  sent.count += 1;
  const letter = { eventId: `EVT${sent.count}`, merchantId: shop.id, ...message };
  for (const [token] of phones) mailboxOf({ world })(token).post(letter);
  return phones.length;
}

const sentOf = perWorld(() => ({ count: 0 }));

/** By push token. */
const mailboxOf = perWorld(createMailboxes);
