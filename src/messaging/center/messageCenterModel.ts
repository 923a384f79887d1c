import { createStore } from 'zustand/vanilla';
import type { MerchantImConversation } from '../../api/chat/conversations';
import type { MerchantNoticeDetail, MerchantNoticeListItem } from '../../api/push/notices';
import { createLoad, type Load } from '../../records/load';
import { shopChanged } from '../../session/appEvents';
import { showTip } from '../../ui/dialogs';
import { createPages } from '../../ui/pages';
import { openUrlSafe } from '../../ui/webPages/webPages';
import { together } from '../../util/together';
import { fetchMerchantNoticeDetailResilient } from '../notices/merchantNotices';
import {
  type MessageCenterOpenOptions,
  messageCenterCalled,
  messageCenterClosed,
} from './messageCenter';
import { createNoticeList } from './noticeList';

type CenterPage =
  | { name: 'notice'; notice: MerchantNoticeListItem; detail: Load<MerchantNoticeDetail> }
  | { name: 'chat'; conversation: MerchantImConversation };

interface CenterState {
  isOpen: boolean;
  tab: 'notice' | 'chat';
  /** The order whose conversation is wanted. */
  orderId?: string;
  /** Counts the openings. */
  visit: number;
}

export type MessageCenter = ReturnType<typeof createMessageCenter>;

/** `openAppLink` follows one of the app's own links, and answers false when it is none. */
export function createMessageCenter(openAppLink: (url: string) => boolean) {
  const store = createStore<CenterState>(() => ({ isOpen: false, tab: 'notice', visit: 0 }));
  const { getState, setState } = store;
  const pages = createPages<CenterPage>();
  const notices = createNoticeList();

  return { store, pages, notices, start, selectTab, openNotice, openChat, follow, back, close };

  /** Opens whenever anybody asks for it. */
  function start(): () => void {
    return together(
      messageCenterCalled.listen(open),
      shopChanged.listen(() => {
        pages.close();
        notices.rows.clear();
        notices.store.setState({ category: undefined });
        setState({ isOpen: false });
      }),
    );
  }

  function open({ initialTab, orderId }: MessageCenterOpenOptions): void {
    pages.close();
    const isForChat = initialTab === 'chat' || Boolean(orderId?.trim());
    setState(({ visit }) => ({
      isOpen: true,
      tab: isForChat ? 'chat' : 'notice',
      orderId,
      visit: visit + 1,
    }));
    void notices.load();
  }

  function selectTab(tab: CenterState['tab']): void {
    setState({ tab, orderId: undefined });
  }

  function openNotice(notice: MerchantNoticeListItem): void {
    const detail = createLoad(() => fetchMerchantNoticeDetailResilient(notice));
    void detail.load();
    pages.open({ name: 'notice', notice, detail });
  }

  /** Who came for another conversation is not led away from this one. */
  function openChat(conversation: MerchantImConversation): void {
    setState({ orderId: undefined });
    pages.open({ name: 'chat', conversation });
  }

  /** A link of a notice. One of the app's own leads away from here, unless it leads to a message. */
  function follow(url: string): void {
    const { visit } = getState();
    if (!openAppLink(url)) openUrlSafe(url, () => showTip('提示', '无法打开链接'));
    else if (getState().visit === visit) close();
  }

  /** The back key closes one thing at a time. */
  function back(): void {
    const top = pages.store.getState().at(-1);
    if (top) top.way.back();
    else close();
  }

  function close(): void {
    pages.close();
    setState({ isOpen: false });
    messageCenterClosed.emit();
  }
}
