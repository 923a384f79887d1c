import { createStore } from 'zustand/vanilla';
import {
  fetchMerchantNoticeList,
  type MerchantNoticeListItem,
  markAllMerchantNoticesRead,
} from '../../api/push/notices';
import type { RowReader } from '../../records/readPages';
import { createRowsFrom } from '../../records/rows';
import { act } from '../../ui/act';
import {
  fetchMerchantNoticeListResilient,
  markMerchantNoticeReadResilient,
} from '../notices/merchantNotices';
import { unreadNotices } from '../notices/unreadNotices';

export type NoticeList = ReturnType<typeof createNoticeList>;

/** All notices are marked as read in one act. */
export const MARKING_ALL = 'all notices';

const PAGE_SIZE = 20;

/** The platform's notices, all of them or those of one category. */
export function createNoticeList() {
  const store = createStore<{ category?: number }>(() => ({}));
  const rows = createRowsFrom<MerchantNoticeListItem>({
    startOver: () => readNotices(store.getState().category),
    keyOf: noticeKey,
    failed: '通知加载失败',
  });

  return { store, rows, load, loadFromTop, select, markRead, markAllRead };

  async function load(): Promise<void> {
    await Promise.all([rows.reload(), unreadNotices.load()]);
  }

  async function loadFromTop(): Promise<void> {
    await Promise.all([rows.loadFromTop(), unreadNotices.load()]);
  }

  /** The notices of another category never stand under the new one. */
  function select(category?: number): void {
    store.setState({ category });
    void rows.ask();
    void unreadNotices.load();
  }

  async function markRead(notice: MerchantNoticeListItem): Promise<void> {
    showAsRead(notice);
    if (notice.notice_id !== undefined) await markMerchantNoticeReadResilient(notice.notice_id);
    await unreadNotices.load();
  }

  async function markAllRead(): Promise<void> {
    const { category } = store.getState();
    await act({
      on: MARKING_ALL,
      send: () => markAllMerchantNoticesRead(category),
      done: '已全部标记为已读',
      refused: '标记失败',
      onDone: () => {
        const { items } = rows.store.getState();
        items.filter((notice) => !category || notice.category === category).forEach(showAsRead);
      },
      reload: unreadNotices.load,
    });
  }

  function showAsRead(notice: MerchantNoticeListItem): void {
    rows.change(noticeKey(notice), (shown) => ({ ...shown, is_read: 1 }));
  }
}

function noticeKey({ notice_id, publish_time, title }: MerchantNoticeListItem): string {
  return String(notice_id ?? `${publish_time} ${title}`);
}

/**
 * Reads page after page. New notices push the rows on, so those that are known are passed over. The
 * older service steps in for a whole list only: in place of a later page it would end the list early.
 */
function readNotices(category?: number): RowReader<MerchantNoticeListItem> {
  const known = new Set<string>();
  let pagesRead = 0;

  return {
    async next() {
      const question = { category, pn: pagesRead + 1, ps: PAGE_SIZE };
      const ask = pagesRead === 0 ? fetchMerchantNoticeListResilient : fetchMerchantNoticeList;
      const answer = await ask(question);
      if (!answer.success) return { rows: [], hasMore: true, failure: answer };
      const { data } = answer;
      pagesRead += 1;
      return { rows: data.page_list.filter(isNew), hasMore: data.hasMore };
    },
  };

  /** Whether a row comes for the first time. */
  function isNew(notice: MerchantNoticeListItem): boolean {
    const key = noticeKey(notice);
    return !known.has(key) && known.add(key).size > 0;
  }
}
