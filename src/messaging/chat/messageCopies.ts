import {
  fetchTimConversationMessages,
  type ImMessageReport,
  reportTimMessage,
} from '../../api/chat/messages';
import type { ApiResult } from '../../net/answer';
import { getSecret, setSecret } from '../../platform/secretStore';
import { takeShopTicket } from '../../session/appEvents';
import { createSerialQueue } from '../../util/serialQueue';

/**
 * The chat kit carries a message past the platform, which has its history from copies. A copy that did not
 * get there waits on this phone, also over a logout, until the shop that wrote the message is open again.
 */
export async function storeCopy(copy: ImMessageReport): Promise<void> {
  const answer = await reportTimMessage(copy);
  if (!answer.success) await change((waiting) => [...waiting, copy]);
}

/** Brings into the history what is missing there. What a lost answer was about may be there already. */
export function storeWaitingCopies(resolveOwnId: () => Promise<ApiResult<string>>): Promise<void> {
  return oneByOne(() => storeOwnCopies(resolveOwnId));
}

async function storeOwnCopies(resolveOwnId: () => Promise<ApiResult<string>>): Promise<void> {
  const isSameShop = takeShopTicket();
  const waiting = await readCopies();
  const ownId = waiting.length > 0 && (await resolveOwnId()).data;
  const own = waiting.filter(({ fromTimId }) => fromTimId === ownId);
  for (const conversationId of new Set(own.map((copy) => copy.conversationId))) {
    const { data: history } = await fetchTimConversationMessages(conversationId);
    for (const copy of own) {
      if (!history || copy.conversationId !== conversationId || !isSameShop()) continue;
      const isStored = history.some(({ id }) => id === copy.timMsgId);
      if (isStored || (await reportTimMessage(copy)).success) {
        await change((others) => others.filter(({ timMsgId }) => timMsgId !== copy.timMsgId));
      }
    }
  }
}

/** Customers' affairs: the phone keeps them encrypted. */
const KEY = '@qiv_waiting_message_copies';

/** Conversations are closed by then. */
const A_WEEK_MS = 7 * 24 * 60 * 60 * 1000;

const oneByOne = createSerialQueue();
const inTurn = createSerialQueue();

function change(update: (waiting: ImMessageReport[]) => ImMessageReport[]): Promise<void> {
  return inTurn(async () => setSecret(KEY, JSON.stringify(update(await readCopies()))));
}

async function readCopies(): Promise<ImMessageReport[]> {
  const copies: ImMessageReport[] = JSON.parse((await getSecret(KEY)) ?? '[]');
  return copies.filter(({ msgTime }) => Date.now() - msgTime * 1000 < A_WEEK_MS);
}
