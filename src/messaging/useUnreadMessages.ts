import { useEffect } from 'react';
import { useStore } from 'zustand';
import { addSafeDeviceListener } from '../session/appEvents';
import { useReturn } from '../ui/Place';
import { EVT_MESSAGE_CENTER_CLOSED } from './center/messageCenter';
import { conversations, useMerchantImUnread } from './chat/merchantIm';
import { unreadNotices } from './notices/unreadNotices';

/** How much is unread in the open shop, of notices and chats, for a button that leads to them. */
export function useUnreadMessages(): number {
  const notices = useStore(unreadNotices.store, ({ data }) => data ?? 0);
  const chats = useMerchantImUnread();
  useEffect(() => {
    void unreadNotices.load();
    const closings = addSafeDeviceListener(EVT_MESSAGE_CENTER_CLOSED, () => unreadNotices.load());
    return () => closings.remove();
  }, []);
  useReturn(() => {
    void unreadNotices.load();
    conversations.refreshSoon();
  });
  return notices + chats;
}
