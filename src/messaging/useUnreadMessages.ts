import { useEffect } from 'react';
import { useStore } from 'zustand';
import { useReturn } from '../ui/Place';
import { messageCenterClosed } from './center/messageCenter';
import { conversations, useMerchantImUnread } from './chat/merchantIm';
import { unreadNotices } from './notices/unreadNotices';

/** How much is unread in the open shop, of notices and chats, for a button that leads to them. */
export function useUnreadMessages(): number {
  const notices = useStore(unreadNotices.store, ({ data }) => data ?? 0);
  const chats = useMerchantImUnread();
  useEffect(() => messageCenterClosed.listen(unreadNotices.load), []);
  // What brings a message often brings a notice, too.
  // biome-ignore lint/correctness/useExhaustiveDependencies: asked again whenever the chats change.
  useEffect(() => void unreadNotices.load(), [chats]);
  useReturn(() => {
    void unreadNotices.load();
    conversations.reloadSoon();
  });
  return notices + chats;
}
