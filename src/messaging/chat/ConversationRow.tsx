import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import type { MerchantImConversation } from '../../api/chat/conversations';
import { CountBadge } from '../../ui/CountBadge';
import { imageSourceMap } from '../../ui/images';
import { INK, RADIUS, SHADE, SPACE, TEXT } from '../../ui/palette';
import { formatRowTime } from '../messageTime';
import { avatarOf, titleOf } from './conversationFace';

interface ConversationRowProps {
  item: MerchantImConversation;
  /** It is being pinned or unpinned, and takes no touches meanwhile. */
  pinning: boolean;
  today: Date;
  onPress: () => void;
  onLongPress: () => void;
}

/** One conversation in the list: with whom, about what, and how much of it is unread. */
export function ConversationRow({
  item,
  pinning,
  today,
  onPress,
  onLongPress,
}: ConversationRowProps) {
  const { timeSec, lastMessage, unread } = item;
  const { initial, colour } = avatarOf(item);
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityHint="长按可置顶或取消置顶"
      accessibilityState={{ busy: pinning }}
      disabled={pinning}
      onPress={onPress}
      onLongPress={onLongPress}
      delayLongPress={400}
      style={({ pressed }) => [styles.row, (pressed || pinning) && styles.pressed]}
    >
      <View aria-hidden style={[styles.avatar, { backgroundColor: colour }]}>
        {initial ? (
          <Text style={styles.initial}>{initial}</Text>
        ) : (
          <>
            <Image
              source={imageSourceMap.notice_announcement}
              tintColor={SHADE.white}
              style={styles.service}
            />
            <View style={styles.online} />
          </>
        )}
      </View>
      <View style={styles.texts}>
        <View style={styles.line}>
          <Text style={styles.title}>{titleOf(item)}</Text>
          <Text style={styles.time}>{formatRowTime(timeSec, today)}</Text>
        </View>
        <View style={styles.line}>
          <Text numberOfLines={1} style={styles.preview}>
            {lastMessage || '暂无消息'}
          </Text>
          <CountBadge count={unread} />
        </View>
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.m,
    paddingVertical: SPACE.m,
    paddingHorizontal: SPACE.l,
    backgroundColor: SHADE.white,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: SHADE.line,
  },
  pressed: { backgroundColor: SHADE.ground },
  avatar: {
    width: 44,
    height: 44,
    borderRadius: RADIUS.round,
    alignItems: 'center',
    justifyContent: 'center',
  },
  initial: { fontSize: TEXT.title, fontWeight: '600', color: SHADE.white },
  service: { width: 22, height: 22 },
  online: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: 12,
    height: 12,
    borderRadius: RADIUS.round,
    borderWidth: 2,
    borderColor: SHADE.white,
    backgroundColor: SHADE.done,
  },
  texts: { flex: 1, gap: SPACE.xs },
  line: { flexDirection: 'row', alignItems: 'center', gap: SPACE.s },
  title: { flex: 1, fontSize: TEXT.body, fontWeight: '600', color: INK.text },
  time: { fontSize: TEXT.small, color: INK.secondary },
  preview: { flex: 1, fontSize: TEXT.small, color: INK.secondary },
});
