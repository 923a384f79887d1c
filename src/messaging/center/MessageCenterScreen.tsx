import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from 'zustand';
import { useActing } from '../../records/underWay';
import { BalancedText } from '../../ui/BalancedText';
import { CountBadge } from '../../ui/CountBadge';
import { ManagedStatusBar } from '../../ui/ManagedStatusBar';
import { PageHeader } from '../../ui/PageHeader';
import { useReturn } from '../../ui/Place';
import { PageStack } from '../../ui/pages';
import { COLORS, INK, RADIUS, SHADE, SPACE, TEXT, TOUCH } from '../../ui/palette';
import { TabHome } from '../../ui/TabPage';
import { TextLink } from '../../ui/TextLink';
import { wording } from '../../util/wording';
import { MerchantChatScreen } from '../chat/MerchantChatScreen';
import { MerchantConversationPanel } from '../chat/MerchantConversationPanel';
import { activateMerchantConversationTab, useMerchantImUnread } from '../chat/merchantIm';
import { unreadNotices } from '../notices/unreadNotices';
import type { MessageCenter } from './messageCenterModel';
import { NoticeListView } from './NoticeListView';
import { NoticePage } from './NoticePage';
import { MARKING_ALL } from './noticeList';

interface MessageCenterScreenProps {
  center: MessageCenter;
  onClose: () => void;
}

/** What the platform tells the shop, and what its customers and managers write. */
export function MessageCenterScreen({ center, onClose }: MessageCenterScreenProps) {
  const { tab, orderId, visit } = useStore(center.store);
  const chats = useMerchantImUnread();
  const notices = useStore(unreadNotices.store, ({ data }) => data ?? 0);
  const isMarking = useActing(MARKING_ALL) !== undefined;
  const { bottom } = useSafeAreaInsets();
  useReturn(() => void center.notices.load());

  return (
    <>
      <TabHome>
        <View style={[styles.home, { paddingBottom: bottom }]}>
          <ManagedStatusBar barStyle="dark-content" backgroundColor={GROUND} />
          <PageHeader
            isLight
            title="消息"
            backLabel="关闭"
            onBack={onClose}
            rightButton={
              tab === 'notice' && (
                <TextLink
                  label="✓ 全部已读"
                  accessibilityLabel="全部已读"
                  disabled={isMarking}
                  onPress={center.notices.markAllRead}
                />
              )
            }
          />
          <View accessibilityRole="tablist" style={styles.tabs}>
            <Tab
              title="通知"
              unread={notices}
              isShown={tab === 'notice'}
              onShow={() => center.selectTab('notice')}
            />
            <Tab
              title="会话"
              unread={chats}
              isShown={tab === 'chat'}
              onShow={() => {
                // A press on the shown tab asks for what is new there.
                if (tab === 'chat') void activateMerchantConversationTab();
                center.selectTab('chat');
              }}
            />
          </View>
          <BalancedText style={styles.boundary}>{BOUNDARY}</BalancedText>
          {tab === 'notice' ? (
            <NoticeListView notices={center.notices} onOpen={center.openNotice} />
          ) : (
            <MerchantConversationPanel
              key={visit}
              initialOrderId={orderId}
              onOpenConversation={center.openChat}
            />
          )}
        </View>
      </TabHome>
      <PageStack
        pages={center.pages}
        views={{
          notice: (page, way) => (
            <NoticePage
              {...page}
              onSeen={() => void center.notices.markRead(page.notice)}
              onFollow={center.follow}
              onBack={way.back}
            />
          ),
          chat: ({ conversation }, way) => (
            <MerchantChatScreen conversation={conversation} onBack={way.back} />
          ),
        }}
      />
    </>
  );
}

interface TabProps {
  title: string;
  unread: number;
  isShown: boolean;
  onShow: () => void;
}

function Tab({ title, unread, isShown, onShow }: TabProps) {
  return (
    <Pressable
      accessibilityRole="tab"
      accessibilityLabel={unread > 0 ? `${title}，${unread}条未读` : title}
      accessibilityState={{ selected: isShown }}
      onPress={onShow}
      style={[styles.tab, isShown && styles.shownTab]}
    >
      <Text style={[styles.tabTitle, isShown && styles.shownTitle]}>{title}</Text>
      <CountBadge count={unread} />
    </Pressable>
  );
}

const GROUND = '#F6F7FB';

const BOUNDARY = wording(
  'ⓘ 边界说明：通知是平台单向群发；会话是在线沟通记录；需要商户处理的事项会同步生成待办 / 任务，不在消息里替代处理流。',
  'ⓘ 通知由平台发送，会话是与顾客的聊天；需要处理的事项请到「待处理」查看。',
);

const styles = StyleSheet.create({
  home: { flex: 1, backgroundColor: GROUND },
  tabs: {
    flexDirection: 'row',
    marginHorizontal: SPACE.m,
    padding: SPACE.xs,
    borderRadius: RADIUS.round,
    backgroundColor: SHADE.line,
  },
  tab: {
    flex: 1,
    minHeight: TOUCH,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACE.xs,
    borderRadius: RADIUS.round,
  },
  shownTab: { backgroundColor: COLORS.primary },
  tabTitle: { fontSize: TEXT.body, color: INK.secondary },
  shownTitle: { color: SHADE.white, fontWeight: '600' },
  boundary: {
    marginTop: SPACE.s,
    marginHorizontal: SPACE.l,
    fontSize: TEXT.tiny,
    lineHeight: 16,
    color: INK.secondary,
  },
});
