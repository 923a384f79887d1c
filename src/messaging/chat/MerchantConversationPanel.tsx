import { Fragment, useEffect, useEffectEvent } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import type { MerchantImConversation } from '../../api/chat/conversations';
import { isAwaited } from '../../records/knownRows';
import { useActing } from '../../records/underWay';
import { act } from '../../ui/act';
import { showOptions } from '../../ui/actionSheet';
import { useToday } from '../../ui/calendar/useToday';
import { FailedView } from '../../ui/FailedView';
import { TapPause } from '../../ui/layers/TapPause';
import { PlainList } from '../../ui/lists/PlainList';
import { INK, SPACE, TEXT } from '../../ui/palette';
import { ConversationRow } from './ConversationRow';
import { activateMerchantConversationTab, conversations } from './merchantIm';

interface MerchantConversationPanelProps {
  /** Opens the conversation about this order as soon as it is known. None, once any was opened. */
  initialOrderId?: string;
  onOpenConversation: (conversation: MerchantImConversation) => void;
}

/** The conversations of the shop: the pinned ones, and below them one for each order. */
export function MerchantConversationPanel({
  initialOrderId = '',
  onOpenConversation,
}: MerchantConversationPanelProps) {
  const state = useStore(conversations.store);
  const { items, loading, failed, failure } = state;
  const pinned = items.filter((row) => row.pinned);
  const others = items.filter((row) => !row.pinned);
  const rows = [...pinned, ...others];
  const pinning = useActing(PINNING);
  const today = useToday();

  useEffect(() => void activateMerchantConversationTab(), []);
  const wanted = items.find(({ conversationId }) => conversationId === initialOrderId.trim());
  const leadTo = useEffectEvent(onOpenConversation);
  useEffect(() => {
    if (wanted) leadTo(wanted);
  }, [wanted]);

  if (items.length === 0 && failed && !loading) {
    return (
      <FailedView
        title="会话加载失败"
        subtitle={failure?.message}
        failure={failure}
        accessibilityLabel="重试加载会话"
        onRetry={conversations.retry}
      />
    );
  }
  return (
    <PlainList
      name="会话"
      rows={rows}
      keyOf={conversations.keyOf}
      isLoading={isAwaited(state)}
      failure={failure}
      onPull={activateMerchantConversationTab}
      onRetry={conversations.retry}
      renderRow={(row) => (
        <Fragment>
          {row === pinned[0] && <SectionTitle title="置顶" />}
          {row === others[0] && (
            <SectionTitle title="顾客会话 · 按订单聚合" aside={`${others.length} 个会话`} />
          )}
          <ConversationRow
            item={row}
            pinning={pinning === row.conversationId}
            today={today}
            onPress={() => onOpenConversation(row)}
            onLongPress={() => offerPin(row)}
          />
        </Fragment>
      )}
      empty={{
        title: '暂无会话',
        subtitle: '与顾客的在线沟通记录会展示在这里；订单相关提醒请查看「通知」',
      }}
      endText="顾客会话基于订单号自动聚合 · 关闭订单 7 天后归档"
    >
      {/* Who writes comes up to the top, while somebody aims at another. */}
      <TapPause after={rows.map(conversations.keyOf).join()} />
    </PlainList>
  );
}

const PINNING = 'pin a conversation';

function offerPin(conversation: MerchantImConversation): void {
  const { conversationId, customerName, pinned } = conversation;
  const pin = () =>
    act({
      on: PINNING,
      wanted: conversationId,
      send: () => conversations.pin(conversation, !pinned),
      refused: pinned ? '取消置顶失败' : '置顶失败',
    });
  showOptions(customerName, [{ label: pinned ? '取消置顶' : '置顶会话', onPress: pin }]);
}

function SectionTitle({ title, aside }: { title: string; aside?: string }) {
  return (
    <View style={styles.section}>
      <Text accessibilityRole="header" style={styles.sectionText}>
        {title}
      </Text>
      <Text style={styles.sectionText}>{aside}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  section: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingTop: SPACE.m,
    paddingBottom: SPACE.s,
    paddingHorizontal: SPACE.l,
  },
  sectionText: { fontSize: TEXT.small, color: INK.secondary },
});
