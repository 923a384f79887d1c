import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { MESSAGE_TYPE } from '../../api/chat/messages';
import { displayUri } from '../../platform/imagePicker';
import { COLORS, INK, RADIUS, SHADE, SPACE, TEXT } from '../../ui/palette';
import { TextLink } from '../../ui/TextLink';
import { formatFullTime } from '../messageTime';
import type { MerchantChatMessage } from './chatMessages';
import { initialOf } from './conversationFace';
import { offerToSave } from './offerToSave';

interface ChatBubbleProps {
  message: MerchantChatMessage;
  hasTime: boolean;
  customerName: string;
  onOpenPicture: (address: string) => void;
  onSendAgain: () => void;
}

/** One message: the shop's own at the right, the other side's at the left. */
export function ChatBubble({
  message,
  hasTime,
  customerName,
  onOpenPicture,
  onSendAgain,
}: ChatBubbleProps) {
  const { text, isSelf, isPending, isFailed, msgType, imageUrl, localImageUri, timeSec } = message;
  const picture =
    msgType === MESSAGE_TYPE.picture
      ? imageUrl || (localImageUri && displayUri(localImageUri))
      : '';
  const writer = isSelf ? '我' : customerName;
  return (
    <View>
      {hasTime && <Text style={styles.time}>{formatFullTime(timeSec)}</Text>}
      <View
        accessibilityState={{ busy: isPending }}
        style={[styles.row, isSelf && styles.ownRow, isPending && styles.pending]}
      >
        {!isSelf && (
          <View aria-hidden style={styles.avatar}>
            <Text style={styles.avatarText}>{initialOf(customerName)}</Text>
          </View>
        )}
        {picture ? (
          <ChatMessageImage
            imageUrl={picture}
            writer={writer}
            onPress={() => onOpenPicture(picture)}
            onLongPress={imageUrl ? () => offerToSave(imageUrl) : undefined}
          />
        ) : (
          <View
            accessible
            accessibilityLabel={`${writer}：${text}`}
            style={[styles.bubble, isSelf && styles.ownBubble]}
          >
            <Text style={[styles.text, isSelf && styles.ownText]}>{text}</Text>
          </View>
        )}
      </View>
      {isFailed && (
        <View style={[styles.row, styles.ownRow, styles.failed]}>
          <TextLink
            label="发送失败，点此重发"
            accessibilityLabel={`发送失败，重发：${text}`}
            color={SHADE.wrong}
            onPress={onSendAgain}
          />
        </View>
      )}
    </View>
  );
}

interface ChatMessageImageProps {
  imageUrl: string;
  writer: string;
  onPress: () => void;
  onLongPress?: () => void;
}

function ChatMessageImage({ imageUrl, writer, onPress, onLongPress }: ChatMessageImageProps) {
  return (
    <Pressable
      accessibilityRole="imagebutton"
      accessibilityLabel={`${writer}：图片，点按查看大图`}
      onPress={onPress}
      onLongPress={onLongPress}
      delayLongPress={400}
    >
      <Image source={{ uri: imageUrl }} resizeMode="cover" style={styles.picture} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  time: {
    paddingVertical: SPACE.s,
    fontSize: TEXT.tiny,
    color: INK.secondary,
    textAlign: 'center',
  },
  row: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: SPACE.s,
    paddingVertical: SPACE.xs,
    paddingHorizontal: SPACE.m,
  },
  ownRow: { justifyContent: 'flex-end' },
  pending: { opacity: 0.6 },
  failed: { paddingVertical: 0 },
  avatar: {
    width: 36,
    height: 36,
    borderRadius: RADIUS.round,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#DCE6F5',
  },
  avatarText: { fontSize: TEXT.body, color: INK.link },
  bubble: {
    maxWidth: '78%',
    paddingVertical: SPACE.s,
    paddingHorizontal: SPACE.m,
    borderRadius: RADIUS.card,
    backgroundColor: SHADE.white,
  },
  ownBubble: { backgroundColor: COLORS.primary },
  text: { fontSize: TEXT.body, lineHeight: 22, color: INK.text },
  ownText: { color: SHADE.white },
  picture: { width: 160, height: 160, borderRadius: RADIUS.small, backgroundColor: SHADE.line },
});
