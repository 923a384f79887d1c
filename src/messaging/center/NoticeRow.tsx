import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import type { MerchantNoticeListItem } from '../../api/push/notices';
import { imageSourceMap } from '../../ui/images';
import { CARD, INK, RADIUS, SHADE, SPACE, TEXT } from '../../ui/palette';
import { formatRowTime } from '../messageTime';
import { NoticeTag } from './NoticeTag';
import { noticeCategoryTheme } from './noticeCategories';

interface NoticeRowProps {
  notice: MerchantNoticeListItem;
  today: Date;
  onOpen: () => void;
}

export function NoticeRow({ notice, today, onOpen }: NoticeRowProps) {
  const { category, category_name, title, summary, publish_time } = notice;
  const time = formatRowTime(publish_time, today);
  const { picture, ink, ground } = noticeCategoryTheme(category);
  const isUnread = notice.is_read !== 1;
  const spoken = [title, summary, `${category_name || '通知'}，${time}`].join('。');
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={isUnread ? `未读，${spoken}` : spoken}
      onPress={onOpen}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <View style={[styles.icon, { backgroundColor: ground }]}>
        <Image source={imageSourceMap[picture]} tintColor={ink} style={styles.picture} />
      </View>
      <View style={styles.texts}>
        <View style={styles.head}>
          <NoticeTag {...notice} />
          {isUnread && <View style={styles.dot} />}
          <Text style={styles.time}>{time}</Text>
        </View>
        <Text style={[styles.title, isUnread && styles.unread]}>{title}</Text>
        <Text numberOfLines={2} style={styles.summary}>
          {summary}
        </Text>
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { ...CARD, flexDirection: 'row', gap: SPACE.m, padding: SPACE.m },
  pressed: { backgroundColor: SHADE.ground },
  icon: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: RADIUS.round,
  },
  picture: { width: 20, height: 20 },
  texts: { flex: 1, gap: SPACE.xs },
  head: { flexDirection: 'row', alignItems: 'center', gap: SPACE.s },
  dot: { width: 8, height: 8, borderRadius: RADIUS.round, backgroundColor: SHADE.wrong },
  time: { marginLeft: 'auto', fontSize: TEXT.small, color: INK.secondary },
  title: { fontSize: TEXT.body, color: INK.text },
  unread: { fontWeight: '700' },
  summary: { fontSize: TEXT.small, lineHeight: 19, color: INK.secondary },
});
