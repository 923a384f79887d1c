import { useEffect, useEffectEvent } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from 'zustand';
import type { MerchantNoticeDetail, MerchantNoticeListItem } from '../../api/push/notices';
import type { Load } from '../../records/load';
import { Button } from '../../ui/Button';
import { gradient } from '../../ui/gradient';
import { Loaded } from '../../ui/Loaded';
import { COLORS, INK, RADIUS, SHADE, SPACE, TEXT } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import { formatFullTime } from '../messageTime';
import { NoticeContent } from './NoticeContent';
import { NoticeTag } from './NoticeTag';

interface NoticePageProps {
  notice: MerchantNoticeListItem;
  detail: Load<MerchantNoticeDetail>;
  /** The merchant has it in front of them. */
  onSeen: () => void;
  onFollow: (url: string) => void;
  onBack: () => void;
}

/** One notice. What its row knew stands there at once. */
export function NoticePage({ notice, detail, onSeen, onFollow, onBack }: NoticePageProps) {
  const { bottom } = useSafeAreaInsets();
  const title = useStore(detail.store, ({ data }) => data?.title) || notice.title;
  return (
    <TabPage isLight title="通知详情" onBack={onBack}>
      <ScrollView contentContainerStyle={[styles.column, { paddingBottom: bottom + SPACE.xl }]}>
        <NoticeTag {...notice} />
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        <Loaded from={detail}>
          {(found) => <Detail detail={found} onSeen={onSeen} onFollow={onFollow} />}
        </Loaded>
      </ScrollView>
    </TabPage>
  );
}

interface DetailProps {
  detail: MerchantNoticeDetail;
  onSeen: () => void;
  onFollow: (url: string) => void;
}

function Detail({ detail, onSeen, onFollow }: DetailProps) {
  const tellSeen = useEffectEvent(onSeen);
  useEffect(() => tellSeen(), []);
  const { sender_name, publish_time, read_count } = detail;
  const { banner_title, banner_subtitle, content, action_text, action_url } = detail;
  const facts = [
    sender_name,
    formatFullTime(publish_time),
    read_count !== undefined && `已读 ${read_count.toLocaleString('zh-CN')}`,
  ];
  return (
    <>
      <Text style={styles.facts}>{facts.filter(Boolean).join(' · ')}</Text>
      {(banner_title || banner_subtitle) && (
        <View style={[styles.banner, BANNER_GROUND]}>
          {!!banner_title && <Text style={styles.bannerTitle}>{banner_title}</Text>}
          {!!banner_subtitle && <Text style={styles.bannerText}>{banner_subtitle}</Text>}
        </View>
      )}
      {content.trim() !== '' && <NoticeContent html={content} onFollow={onFollow} />}
      {action_text && action_url && (
        <Button label={action_text} onPress={() => onFollow(action_url)} style={styles.action} />
      )}
    </>
  );
}

const BANNER_GROUND = gradient(`to right, ${COLORS.primary}, #6AA5FF`);

const styles = StyleSheet.create({
  column: { flexGrow: 1, gap: SPACE.m, padding: SPACE.m },
  title: { fontSize: 20, lineHeight: 28, fontWeight: '700', color: INK.text },
  facts: { fontSize: TEXT.small, color: INK.secondary },
  banner: {
    gap: SPACE.xs,
    padding: SPACE.l,
    borderRadius: RADIUS.card,
    backgroundColor: COLORS.primary,
  },
  bannerTitle: { fontSize: TEXT.title, fontWeight: '700', color: SHADE.white },
  bannerText: { fontSize: TEXT.small, color: SHADE.white },
  action: { marginTop: SPACE.m },
});
