import type { ImageKey } from '../../ui/images';

interface NoticeTheme {
  picture: ImageKey;
  ink: string;
  ground: string;
}

const ANNOUNCEMENT: NoticeTheme = {
  picture: 'notice_announcement',
  ink: '#2B7CFF',
  ground: '#E8F1FF',
};

const THEMES: Readonly<Record<number, NoticeTheme>> = {
  1: ANNOUNCEMENT,
  2: { picture: 'notice_policy', ink: '#E67E22', ground: '#FFF4E8' },
  3: { picture: 'notice_campaign', ink: '#8B5CF6', ground: '#F3EBFF' },
  4: { picture: 'notice_settlement', ink: '#16A34A', ground: '#E8F8EF' },
  5: { picture: 'notice_review', ink: '#0D9488', ground: '#E6FAFA' },
};

/** Categories that the app does not know yet look like announcements. */
export function noticeCategoryTheme(category: number): NoticeTheme {
  return THEMES[category] ?? ANNOUNCEMENT;
}

export const NOTICE_CATEGORY_CHIPS = [
  { category: undefined, label: '全部' },
  { category: 1, label: '平台公告' },
  { category: 2, label: '政策更新' },
  { category: 3, label: '运营活动' },
  { category: 4, label: '结算提醒' },
  { category: 5, label: '审核结果' },
] as const;
