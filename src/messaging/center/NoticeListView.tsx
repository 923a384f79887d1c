import { ScrollView, StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import type { MerchantNoticeListItem } from '../../api/push/notices';
import { ChoiceChip } from '../../ui/ChoiceChip';
import { useToday } from '../../ui/calendar/useToday';
import { RowList } from '../../ui/lists/RowList';
import { SPACE } from '../../ui/palette';
import { NoticeRow } from './NoticeRow';
import { NOTICE_CATEGORY_CHIPS } from './noticeCategories';
import type { NoticeList } from './noticeList';

interface NoticeListViewProps {
  notices: NoticeList;
  onOpen: (notice: MerchantNoticeListItem) => void;
}

/** The platform's notices by category. */
export function NoticeListView({ notices, onOpen }: NoticeListViewProps) {
  const today = useToday();
  const chosen = useStore(notices.store, ({ category }) => category);
  return (
    <>
      <View accessibilityRole="radiogroup">
        <ScrollView
          horizontal
          showsHorizontalScrollIndicator={false}
          contentContainerStyle={styles.chips}
        >
          {NOTICE_CATEGORY_CHIPS.map(({ category, label }) => (
            <ChoiceChip
              key={label}
              label={label}
              isChosen={category === chosen}
              onPress={() => notices.select(category)}
            />
          ))}
        </ScrollView>
      </View>
      <RowList
        name="通知"
        rows={{ ...notices.rows, loadFromTop: notices.loadFromTop }}
        renderRow={(notice) => (
          <NoticeRow notice={notice} today={today} onOpen={() => onOpen(notice)} />
        )}
        empty={NO_NOTICES}
        contentStyle={styles.list}
      />
    </>
  );
}

const NO_NOTICES = {
  loadingLabel: '通知加载中',
  title: '暂无通知',
  subtitle: '平台公告与运营消息会展示在这里',
  failedTitle: '通知加载失败',
};

const styles = StyleSheet.create({
  chips: { gap: SPACE.s, paddingHorizontal: SPACE.m },
  list: { gap: SPACE.s, padding: SPACE.m },
});
