import type { TokenCall } from '../core/call';
import { readPlain } from '../core/envelope';
import { createMailboxes } from '../core/mailbox';
import { perWorld } from '../core/perShop';
import { service } from '../core/service';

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

/**
 * Sends a push message to all phones of a shop. What one of them has just done is told to the others alone: the token
 * of a browser holds its device id. Returns how many they are.
 */
export function pushTo(
  { shop, world, deviceId }: Pick<TokenCall, 'shop' | 'world' | 'deviceId'>,
  message: object,
): number {
  const phones = [...phonesOf({ world })].filter(
    ([token, shopId]) => shopId === shop?.id && token !== `browser-${deviceId}`,
  );
  const sent = sentOf({ world });
  sent.count += 1;
  const letter = { eventId: `EVT${sent.count}`, merchantId: shop?.id, ...message };
  for (const [token] of phones) mailboxOf({ world })(token).post(letter);
  return phones.length;
}

const sentOf = perWorld(() => ({ count: 0 }));

/** By push token. */
const mailboxOf = perWorld(createMailboxes);
