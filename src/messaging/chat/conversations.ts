import { AppState } from 'react-native';
import {
  createTimManagerConversation,
  fetchTimMerchantConversations,
  type MerchantImConversation,
  markTimConversationRead,
  pinTimConversation,
} from '../../api/chat/conversations';
import { type ApiResult, failure } from '../../net/answer';
import { createWholeList } from '../../records/wholeList';
import { takeShopTicket } from '../../session/appEvents';
import { quietly } from '../../util/quietly';
import type { ChatSession } from './chatSession';
import { storeWaitingCopies } from './messageCopies';

export type Conversations = ReturnType<typeof createConversations>;

/** Messages often come in bursts: the service is asked once, so long after the first. */
const GATHER_MS = 600;
/** A colleague's answer gets into the history from their phone, which may be on a slow line. */
const SLOW_LINE_MS = 5000;
/**
 * After so long a reload without an answer is tried again. Then it waits for the next occasion, as when
 * the merchant comes back or a message is pushed.
 */
const RETRIES_MS = [5000, 10_000, 20_000, 40_000];

/** The conversations of the open shop, newest first, and what is unread in them. */
export function createConversations(session: ChatSession) {
  const rows = createWholeList<MerchantImConversation>({
    async load() {
      const answer = await fetchTimMerchantConversations();
      answer.data?.sort((one, other) => other.timeSec - one.timeSec);
      return answer;
    },
    keyOf: ({ conversationId }) => conversationId,
    // What was read or pinned here stays so until the service has news of the conversation.
    versionOf: ({ timeSec, lastMessage, unread, pinned }) =>
      [timeSec, unread, pinned, lastMessage].join(' '),
    failed: '会话加载失败',
  });
  const { store, reload, change } = rows;

  const followers = new Set<() => Promise<boolean>>();
  let next: { timer: ReturnType<typeof setTimeout>; at: number } | undefined;
  let later: ReturnType<typeof setTimeout> | undefined;
  let retries = 0;

  session.listenToNews(() => {
    reloadSoon();
    clearTimeout(later);
    later = setTimeout(reloadSoon, SLOW_LINE_MS);
  });

  return { ...rows, reloadSoon, follow, markRead, pin, openManagerChat, clear };

  /** Something came, as an event or a push says: the service is asked, whatever is known already. */
  function reloadSoon(delay = GATHER_MS): void {
    const at = Date.now() + delay;
    if (next && next.at <= at) return;
    clearTimeout(next?.timer);
    next = { at, timer: setTimeout(reloadAll, delay) };
  }

  async function reloadAll(): Promise<void> {
    next = undefined;
    const isSameShop = takeShopTicket();
    quietly(() => storeWaitingCopies(session.resolveOwnId));
    const isDone = await Promise.all([
      // Without a login nobody hears of a message.
      session.ensureReady().then(({ kind }) => kind !== 'noAnswer'),
      reload().then(() => store.getState().failure?.kind !== 'noAnswer'),
      ...[...followers].map((follower) => follower()),
    ]);
    if (!isSameShop()) return;
    const retryMs = RETRIES_MS[retries];
    if (isDone.every(Boolean) || !retryMs || AppState.currentState === 'background') {
      retries = 0;
    } else {
      retries += 1;
      reloadSoon(retryMs);
    }
  }

  /** Whoever follows loads along with every reload, and tells whether there was an answer. */
  function follow(follower: () => Promise<boolean>): () => void {
    followers.add(follower);
    return () => void followers.delete(follower);
  }

  /** The merchant has seen what was written there. */
  async function markRead({ conversationId, peerId }: MerchantImConversation): Promise<void> {
    change(conversationId, (row) => ({ ...row, unread: 0 }));
    quietly(async () => {
      const { data: login } = await session.ensureReady();
      const conversationID = peerId.startsWith('C2C') ? peerId : `C2C${peerId}`;
      if (peerId) await login?.kit.setMessageRead({ conversationID });
    });
    await markTimConversationRead(conversationId);
    void reload();
  }

  async function pin(
    { conversationId }: MerchantImConversation,
    pinned: boolean,
  ): Promise<ApiResult<MerchantImConversation>> {
    const answer = await pinTimConversation(conversationId, pinned);
    if (answer.success) change(conversationId, (row) => ({ ...row, pinned }));
    return answer;
  }

  /** The conversation with a business manager, under the name that the merchant knows. */
  async function openManagerChat(manager: {
    name: string;
    uid: string;
  }): Promise<ApiResult<MerchantImConversation>> {
    const uid = manager.uid.trim();
    if (!uid) return failure('暂无业务经理账号');
    const answer = await createTimManagerConversation(uid);
    if (!answer.success) return answer;
    const name = manager.name.trim() || '业务经理';
    const conversation = { ...answer.data, customerName: name, title: name, orderNo: '' };
    return { success: true, data: { ...conversation, isBusinessManager: true } };
  }

  /** Another shop is open, or none. */
  function clear(): void {
    clearTimeout(next?.timer);
    clearTimeout(later);
    next = undefined;
    retries = 0;
    followers.clear();
    rows.clear();
  }
}

export function unreadIn(conversations: readonly MerchantImConversation[]): number {
  return conversations.reduce((total, { unread }) => total + unread, 0);
}
