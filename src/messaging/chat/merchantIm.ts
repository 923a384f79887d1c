import { useEffect } from 'react';
import { useStore } from 'zustand';
import type { MerchantImConversation } from '../../api/chat/conversations';
import { listenToNewOwner } from '../../session/appEvents';
import { registerMessagingRoutines } from '../../session/messagingRoutines';
import { type Chat, createChat } from './chat';
import { createChatSender } from './chatSender';
import { createChatSession } from './chatSession';
import { createConversations, unreadIn } from './conversations';

/** The chats of the open shop, for the whole app. */
const session = createChatSession();
const sender = createChatSender(session);
export const conversations = createConversations(session);
/**
 * The chats that were opened, by shop and conversation. They outlive a change of the shop and a logout: what could not
 * be sent waits there for whoever opens the shop again.
 */
const chats = new Map<string, Chat>();

listenToNewOwner(conversations.clear);

/** The chat of a conversation: one for each, so that who opens it again finds what they typed and sent. */
export function chatOf(conversation: MerchantImConversation): Chat {
  const key = `${conversation.merchantUserId} ${conversation.conversationId}`;
  const chat = chats.get(key) ?? createChat(conversation, { session, sender, conversations });
  chats.set(key, chat);
  return chat;
}

/** Counts what is unread, and hears of what comes. Runs at every start of the shell and shop switch. */
export function bootstrapMerchantImAfterLogin(): void {
  conversations.reloadSoon(0);
}

/** Somebody wants to see the conversations: a login that was refused earlier may be granted by now. */
export function activateMerchantConversationTab(): Promise<void> {
  void session.enterAgain();
  return conversations.loadFromTop();
}

export async function logoutMerchantIm(): Promise<void> {
  conversations.clear();
  session.logOut();
}

registerMessagingRoutines({
  // Each environment has chat users of its own.
  resetMerchantImForDomainChange: logoutMerchantIm,
  requestMerchantImConversationsRefresh: () => conversations.reloadSoon(),
});

/** How many messages of customers and managers are unread. They are counted anew for whoever begins to ask. */
export function useMerchantImUnread(): number {
  useEffect(() => conversations.reloadSoon(0), []);
  return useStore(conversations.store, ({ items }) => unreadIn(items));
}
