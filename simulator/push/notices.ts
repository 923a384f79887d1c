import type { ShopCall } from '../core/call';
import { readPlain } from '../core/envelope';
import { pageOf } from '../core/pageOf';
import { perShop, perWorld } from '../core/perShop';
import { Refusal } from '../core/refusal';
import { service } from '../core/service';
import { type Notice, seededNotices } from './notice';

const NOTICES = '/mpns/priv/v1/merchant/notice';
const { get, post } = service('push_java', { read: readPlain });
const older = service('push_java', { access: 'token' });

/** What the platform tells the shops, and which phones have heard it. */
export const noticeOperations = [
  get(`${NOTICES}/list`, (call) => {
    const found = noticesOf(call).filter(isOf(call.field('category')));
    const { list, total } = pageOf(found, call, noticeRow);
    const size = Number(call.field('ps')) || 10;
    return {
      total,
      page_no: Number(call.field('pn')) || 1,
      page_size: size,
      page_count: Math.ceil(total / size),
      page_list: list,
    };
  }),

  get(`${NOTICES}/unread-count`, (call) => {
    const unread = noticesOf(call).filter(({ isRead }) => !isRead);
    const countOf = (category: string) => unread.filter(isOf(category)).length;
    return {
      total: unread.length,
      by_category: Object.fromEntries(Object.keys(CATEGORIES).map((key) => [key, countOf(key)])),
    };
  }),

  post(`${NOTICES}/read-all`, (call) => {
    for (const notice of noticesOf(call).filter(isOf(call.field('category')))) notice.isRead = true;
  }),

  get(`${NOTICES}/{id}`, (call) => {
    const { content, banner, action, readers, ...notice } = find(call);
    const withOrigin = (text: string) => text.replaceAll('{origin}', call.origin);
    return {
      ...noticeRow(notice),
      content: withOrigin(content),
      banner_title: banner?.title,
      banner_subtitle: banner?.subtitle,
      action_text: action?.text,
      action_url: action && withOrigin(action.url),
      sender_name: '禾嘉乐平台',
      read_count: readers,
    };
  }),

  post(`${NOTICES}/{id}/read`, (call) => {
    find(call).isRead = true;
  }),

  post('/mpns/priv/v1/message/status/sync', (call) => {
    if (!call.field('eventId') || call.field('status') !== 'DELIVERED') {
      throw new Refusal('回执参数有误');
    }
    receiptsOf(call).set(call.field('eventId'), call.field('merchantId'));
    return true;
  }),

  older.get('/mpns/notice/list', (call) => ({
    list: noticesOf(call)
      .slice(0, Number(call.field('pageSize')))
      .map(olderRow),
  })),
  older.get('/mpns/notice/h5/list', (call) => ({ list: noticesOf(call).map(olderRow) }), {
    read: readPlain,
  }),
  older.post('/mpns/notice/read', (call) => {
    find(call).isRead = true;
  }),
];

export const noticesOf = perShop(seededNotices);

/** The push messages that reached a phone: event id and shop. */
export const receiptsOf = perWorld(() => new Map<string, string>());

const CATEGORIES = {
  1: '平台公告',
  2: '政策更新',
  3: '运营活动',
  4: '结算提醒',
  5: '审核结果',
  6: '商家学堂',
};

const isOf = (category: string) => (notice: Notice) =>
  !category || String(notice.category) === category;

function find(call: Pick<ShopCall, 'world' | 'field'> & Partial<ShopCall>): Notice {
  const notice = noticesOf(call).find(({ id }) => String(id) === call.field('id'));
  if (!notice) throw new Refusal('通知不存在');
  return notice;
}

function noticeRow(
  notice: Pick<Notice, 'id' | 'category' | 'title' | 'summary' | 'isRead' | 'at'>,
) {
  const { id, category, title, summary, isRead, at } = notice;
  return {
    notice_id: id,
    category,
    category_name: CATEGORIES[category],
    title,
    summary,
    is_read: Number(isRead),
    publish_time: at.getTime(),
  };
}

function olderRow({ id, title, summary, isRead, at }: Notice) {
  return { id, title, message: summary, status: Number(isRead), createTimeLong: at.getTime() };
}
