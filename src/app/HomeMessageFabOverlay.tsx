import { StyleSheet, View } from 'react-native';
import { openMessageCenter } from '../messaging/center/messageCenter';
import { useUnreadMessages } from '../messaging/useUnreadMessages';
import { layer } from '../ui/layers/layerOrder';
import { DraggableMessageFab } from './DraggableMessageFab';

/** The layer with the message button, which counts what is unread. */
export function HomeMessageFabOverlay() {
  return (
    <View style={styles.layer}>
      <DraggableMessageFab unread={useUnreadMessages()} onPress={() => openMessageCenter()} />
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, ...layer('messageButton'), pointerEvents: 'box-none' },
});
