import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { addSafeDeviceListener } from '../session/appEvents';
import { useReturn } from '../ui/Place';
import { EVT_MESSAGE_CENTER_CLOSED } from './center/messageCenter';
import { getMerchantImTotalUnread, subscribeMerchantImUnread } from './merchantIm';
import { unreadNotices } from './notices/unreadNotices';

/** How much is unread in the open shop, of notices and chats, for a button that leads to them. */
export function useUnreadMessages(): number {
  const notices = useStore(unreadNotices.store, ({ data }) => data ?? 0);
  const [chats, setChats] = useState(0);
  useEffect(() => subscribeMerchantImUnread(setChats), []);
  useEffect(() => {
    count();
    const closings = addSafeDeviceListener(EVT_MESSAGE_CENTER_CLOSED, count);
    return () => closings.remove();
  }, []);
  useReturn(count);
  return notices + chats;
}

function count(): void {
  void unreadNotices.load();
  void getMerchantImTotalUnread();
}
