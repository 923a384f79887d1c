import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { EVT_MESSAGE_CENTER_CLOSED, openMessageCenter } from '../messaging/center/messageCenter';
import { getMerchantImTotalUnread, subscribeMerchantImUnread } from '../messaging/merchantIm';
import { fetchMerchantNoticeUnreadCountResilient } from '../messaging/notices/merchantNotices';
import { addSafeDeviceListener } from '../session/appEvents';
import { DraggableMessageFab } from './DraggableMessageFab';

/** The layer with the message button, which keeps count of what is unread. */
export function HomeMessageFabOverlay({ active }: { active: boolean }) {
  const [unread, setUnread] = useState(0);

  useEffect(() => {
    if (active) void countUnread().then(setUnread);
  }, [active]);

  useEffect(() => {
    const refresh = () => void countUnread().then(setUnread);
    const stopChat = subscribeMerchantImUnread(refresh);
    const closings = addSafeDeviceListener(EVT_MESSAGE_CENTER_CLOSED, refresh);
    return () => {
      stopChat();
      closings.remove();
    };
  }, []);

  if (!active) return null;
  return (
    <View style={styles.layer}>
      <DraggableMessageFab unread={unread} onPress={() => openMessageCenter()} />
    </View>
  );
}

async function countUnread(): Promise<number> {
  const [notices, chats] = await Promise.all([
    fetchMerchantNoticeUnreadCountResilient(),
    getMerchantImTotalUnread(),
  ]);
  return notices + chats;
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, zIndex: 1100, pointerEvents: 'box-none' },
});
