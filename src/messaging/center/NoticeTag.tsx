import { StyleSheet, Text } from 'react-native';
import type { MerchantNoticeListItem } from '../../api/push/notices';
import { RADIUS, SPACE, TEXT } from '../../ui/palette';
import { noticeCategoryTheme } from './noticeCategories';

/** Says of which kind a notice is, in the colours of that kind. */
export function NoticeTag({
  category,
  category_name,
}: Pick<MerchantNoticeListItem, 'category' | 'category_name'>) {
  const { ink, ground } = noticeCategoryTheme(category);
  return (
    <Text style={[styles.tag, { color: ink, backgroundColor: ground }]}>
      {category_name || '通知'}
    </Text>
  );
}

const styles = StyleSheet.create({
  tag: {
    alignSelf: 'flex-start',
    paddingVertical: 2,
    paddingHorizontal: SPACE.s,
    borderRadius: RADIUS.small,
    fontSize: TEXT.small,
    fontWeight: '700',
  },
});
