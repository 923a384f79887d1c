import { type Fields, fieldReader } from '../core/call';
import { readPlain } from '../core/envelope';
import { service } from '../core/service';
import type { World } from '../core/world';
import { chatLineOf } from './chatLine';
import { signatureOf } from './chats';

const { post } = service('chat_kit', { access: 'open', read: readPlain });

/** The chat kit's own service, for builds in which the kit is played. It answers with the kit's codes. */
export const playedKitOperations = [
  post(
    '/kit/login',
    forUser((call, user) => chatLineOf(call).mailboxOf(user).read()),
  ),

  post(
    '/kit/news',
    forUser((call, user) => chatLineOf(call).mailboxOf(user).read(Number(call.data.known))),
  ),

  post(
    '/kit/message',
    forUser((call, user) => {
      const { data, now } = call;
      const field = fieldReader(data);
      return chatLineOf(call).carry({
        id: field('id'),
        from: user,
        to: field('to'),
        type: field('type'),
        payload: data.payload,
        cloudCustomData: field('cloudCustomData'),
        time: Math.floor(now.getTime() / 1000),
      });
    }),
  ),
];

interface KitCall {
  world: World;
  data: Fields;
  now: Date;
}

function forUser(handle: (call: KitCall, user: string) => object | Promise<object>) {
  return async (call: KitCall): Promise<Response> => {
    const user = String(call.data.userID);
    if (call.data.userSig !== signatureOf(user)) {
      return Response.json({ code: 70003, message: 'userSig is illegal' });
    }
    return Response.json({ code: 0, data: await handle(call, user) });
  };
}
