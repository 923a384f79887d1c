import { useStore } from 'zustand';
import { unreadIn } from '../../messaging/chat/conversations';
import { conversations } from '../../messaging/chat/merchantIm';

/** How many messages of one manager are unread, or of all of them. */
export function useManagerUnread(uid?: string): number {
  return useStore(conversations.store, ({ items }) =>
    unreadIn(
      items.filter(
        ({ isBusinessManager, managerUserId }) =>
          isBusinessManager && (uid === undefined || managerUserId === uid),
      ),
    ),
  );
}
