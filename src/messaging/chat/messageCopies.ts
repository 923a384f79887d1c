import {
  fetchTimConversationMessages,
  type ImMessageReport,
  reportTimMessage,
} from '../../api/chat/messages';
import type { ApiResult } from '../../net/answer';
import { getSecret, setSecret } from '../../platform/secretStore';
import { createSerialQueue } from '../../util/serialQueue';

/**
 * The chat kit carries a message past the platform, which has its history from copies. A copy waits on this
 * phone until it got there, also when the app is closed or the merchant logs out. Then it goes out when the shop
 * that wrote the message is open again.
 */
export async function storeCopy(copy: ImMessageReport): Promise<void> {
  // A phone whose store is full reports it all the same.
  const isKept = await change((waiting) => [...waiting, copy]).then(
    () => true,
    () => false,
  );
  await oneByOne(async () => {
    const isWaiting = !isKept || (await readCopies()).some((each) => isSameCopy(each, copy));
    if (isWaiting) await report(copy);
  });
}

/** Brings into the history what is missing there. What a lost answer was about may be there already. */
export function storeWaitingCopies(resolveOwnId: () => Promise<ApiResult<string>>): Promise<void> {
  return oneByOne(() => storeOwnCopies(resolveOwnId));
}

async function storeOwnCopies(resolveOwnId: () => Promise<ApiResult<string>>): Promise<void> {
  const waiting = await readCopies();
  const ownId = waiting.length > 0 && (await resolveOwnId()).data;
  const own = waiting.filter(({ fromTimId }) => fromTimId === ownId);
  for (const conversationId of new Set(own.map((copy) => copy.conversationId))) {
    const { data: history } = await fetchTimConversationMessages(conversationId);
    for (const copy of own) {
      if (!history || copy.conversationId !== conversationId) continue;
      const isStored = history.some(({ id }) => id === copy.timMsgId);
      if (isStored) await takeOut(copy);
      else await report(copy);
    }
  }
}

async function report(copy: ImMessageReport): Promise<void> {
  if ((await reportTimMessage(copy)).success) await takeOut(copy);
}

function takeOut(copy: ImMessageReport): Promise<void> {
  return change((waiting) => waiting.filter((each) => !isSameCopy(each, copy)));
}

function isSameCopy(one: ImMessageReport, other: ImMessageReport): boolean {
  return one.timMsgId === other.timMsgId;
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
