import { useEffect, useRef, useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { EmptyStateView } from '../../ui/EmptyStateView';
import { FailedView } from '../../ui/FailedView';
import { LoadFailure } from '../../ui/lists/ListFooter';
import { SHADE, SPACE } from '../../ui/palette';
import { useAnnounced } from '../../ui/useAnnounced';
import { ChatBubble } from './ChatBubble';
import { ChatImageLightbox } from './ChatImageLightbox';
import type { Chat } from './chat';
import { type MerchantChatMessage, mergeMerchantChatMessages } from './chatMessages';

interface ChatMessageListProps {
  chat: Chat;
  customerName: string;
}

/** A pause of more than five minutes gets the time written above the next message. */
const PAUSE_SEC = 300;

/**
 * The messages, drawn from the newest up: so the list opens at its end, follows a reader who is there,
 * and leaves everybody else where they read.
 */
export function ChatMessageList({ chat, customerName }: ChatMessageListProps) {
  const { data, isLoading, failure } = useStore(chat.history.store);
  const own = useStore(chat.store, (state) => state.own);
  const [picture, setPicture] = useState<string>();
  const messages = mergeMerchantChatMessages(data ?? [], own).reverse();
  const list = useRef<FlatList<MerchantChatMessage>>(null);

  useNewAnswer(data, customerName);

  // Who sends something wants to see it, wherever they were reading.
  const sending = messages[0]?.isPending && messages[0].id;
  useEffect(() => {
    if (sending) list.current?.scrollToOffset({ offset: 0, animated: false });
  }, [sending]);

  if (messages.length === 0) {
    return (
      <View style={styles.empty}>
        {failure && !isLoading ? (
          <FailedView
            title="消息加载失败"
            subtitle={failure.message}
            failure={failure}
            onRetry={chat.load}
          />
        ) : (
          <EmptyStateView loading={isLoading} title="暂无消息" subtitle="发送第一条消息开始沟通" />
        )}
      </View>
    );
  }
  return (
    <>
      <FlatList
        ref={list}
        inverted
        data={messages}
        keyExtractor={({ id }) => id}
        renderItem={({ item, index }) => (
          <ChatBubble
            message={item}
            hasTime={isAfterPause(item, messages[index + 1])}
            customerName={customerName}
            onOpenPicture={setPicture}
            onSendAgain={() => chat.sendAgain(item.id)}
          />
        )}
        maintainVisibleContentPosition={AT_END_FOLLOW}
        keyboardShouldPersistTaps="handled"
        style={styles.list}
        contentContainerStyle={styles.content}
      />
      <LoadFailure from={{ ...chat.history, retry: chat.load }} />
      {picture && <ChatImageLightbox imageUrl={picture} onClose={() => setPicture(undefined)} />}
    </>
  );
}

/** Tells who cannot see it what the customer writes while the chat is open. */
function useNewAnswer(history: readonly MerchantChatMessage[] | undefined, name: string): void {
  const newest = history?.findLast(({ isSelf }) => !isSelf);
  /** The newest one when the chat was opened; empty without any. */
  const [known, setKnown] = useState<string>();
  if (history && known === undefined) setKnown(newest?.id ?? '');
  const isNew = known !== undefined && newest && newest.id !== known;
  useAnnounced(isNew ? `${name}：${newest.text}` : undefined);
}

/** So near to its end, the list moves on to a new message. */
const AT_END_FOLLOW = { minIndexForVisible: 0, autoscrollToTopThreshold: 80 };

function isAfterPause(message: MerchantChatMessage, before?: MerchantChatMessage): boolean {
  const hasPause = !before || Math.abs(message.timeSec - before.timeSec) > PAUSE_SEC;
  return message.timeSec > 0 && hasPause;
}

const styles = StyleSheet.create({
  empty: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: SPACE.xxl,
    backgroundColor: SHADE.ground,
  },
  list: { flex: 1, backgroundColor: SHADE.ground },
  content: { paddingVertical: SPACE.m },
});
