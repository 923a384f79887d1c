import {
  Image,
  Pressable,
  ScrollView,
  type StyleProp,
  StyleSheet,
  TextInput,
  View,
  type ViewStyle,
} from 'react-native';
import { useStore } from 'zustand';
import { useActing } from '../../records/underWay';
import { Button } from '../../ui/Button';
import { safeAsyncHandler } from '../../ui/handlers';
import { imageSourceMap } from '../../ui/images';
import { INK, RADIUS, SHADE, SPACE, TEXT, TOUCH } from '../../ui/palette';
import type { Chat } from './chat';

interface ChatComposerProps {
  chat: Chat;
  hasQuickReplies: boolean;
  style?: StyleProp<ViewStyle>;
}

const ORDER_QUICK_REPLIES = ['马上帮您催骑手', '非常抱歉给您带来不便', '已为您安排退款'];

/** What is written, and the ways to send it. One can write on while a message is on its way. */
export function ChatComposer({ chat, hasQuickReplies, style }: ChatComposerProps) {
  const text = useStore(chat.store, (state) => state.text);
  const isSending = useActing(chat.sending) !== undefined;

  return (
    <View style={[styles.composer, style]}>
      {hasQuickReplies && (
        <ScrollView
          horizontal
          showsHorizontalScrollIndicator={false}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={styles.replies}
        >
          {ORDER_QUICK_REPLIES.map((reply) => (
            <Button
              key={reply}
              label={reply}
              look="soft"
              size="small"
              onPress={() => chat.type(reply)}
            />
          ))}
        </ScrollView>
      )}
      <View style={styles.line}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="发送图片"
          accessibilityState={{ disabled: isSending }}
          disabled={isSending}
          onPress={safeAsyncHandler(() => chat.sendPicture())}
          style={[styles.pictures, isSending && styles.disabled]}
        >
          <Image source={imageSourceMap.icon_addImg} tintColor={INK.text} style={styles.icon} />
        </Pressable>
        <TextInput
          value={text}
          onChangeText={chat.type}
          placeholder="发条消息 …"
          placeholderTextColor={INK.secondary}
          accessibilityLabel="消息"
          style={styles.field}
        />
        <Button
          label="发送"
          size="small"
          busy={isSending}
          disabled={!text.trim()}
          onPress={chat.sendText}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  composer: {
    paddingTop: SPACE.s,
    gap: SPACE.xs,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: SHADE.line,
    backgroundColor: SHADE.white,
  },
  replies: { gap: SPACE.s, paddingHorizontal: SPACE.m },
  line: { flexDirection: 'row', alignItems: 'center', gap: SPACE.s, paddingHorizontal: SPACE.m },
  pictures: { width: TOUCH, height: TOUCH, alignItems: 'center', justifyContent: 'center' },
  disabled: { opacity: 0.45 },
  icon: { width: 24, height: 24 },
  field: {
    flex: 1,
    minWidth: 0,
    minHeight: TOUCH,
    paddingHorizontal: SPACE.m,
    borderRadius: RADIUS.round,
    backgroundColor: SHADE.ground,
    fontSize: TEXT.body,
    color: INK.text,
  },
});
