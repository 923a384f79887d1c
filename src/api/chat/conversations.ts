import { type ApiResult, failure } from '../../net/answer';
import { PATHS } from '../../net/paths';
import { wording } from '../../util/wording';
import { type ActionResult, actionResult, readAnswer } from '../outcome';
import { number, readBy, recordReader, text, trimmedText } from '../read';
import { asApiRecord, entriesOf } from '../values';
import { askChatService } from './chatService';
import { secondsOf } from './secondsOf';

/** One conversation of the shop, with a customer about an order or with somebody of the platform. */
export interface MerchantImConversation {
  /** The order's id, or "CUS_…" for a business manager. */
  conversationId: string;
  /** The shop, whose conversation with a manager may have the same id as another shop's. */
  merchantUserId: string;
  /** The other side, as the chat kit knows it. */
  peerId: string;
  title: string;
  customerName: string;
  /** Empty where the conversation is about no order. */
  orderNo: string;
  lastMessage: string;
  timeSec: number;
  unread: number;
  /** What kind it is; empty where the service does not tell. */
  sessionType: string;
  pinned: boolean;
  /** Of a business manager; missing for all others, and where the service does not say who it is. */
  managerUserId?: string;
  isBusinessManager?: boolean;
}

const readRow = recordReader({
  orderId: trimmedText('orderId'),
  sessionType: text('sessionType'),
  title: trimmedText('title'),
  merchantUserId: trimmedText('merchantUserId'),
  customerUserId: trimmedText('customerUserId'),
  customerTimId: trimmedText('customerTimId'),
  peerTimId: trimmedText('peerTimId'),
  pinned: number('pinned'),
  unread: number('unreadCount'),
  lastMessage: text('lastPreview'),
  time: readBy(secondsOf, 'lastMsgTime'),
});

/** Reads one conversation; nothing when it has no id. */
function readConversation(source: unknown): MerchantImConversation | undefined {
  const row = readRow(source);
  const { orderId, title = '', sessionType = '' } = row;
  if (!orderId) return undefined;
  const isManager = orderId.startsWith('CUS_') || MANAGER_SESSIONS.has(sessionType.toUpperCase());
  return {
    conversationId: orderId,
    merchantUserId: row.merchantUserId ?? '',
    peerId: row.peerTimId || row.customerTimId || '',
    title,
    customerName: title.split('·')[0]?.trim() || title || '顾客',
    orderNo: orderId,
    lastMessage: row.lastMessage ?? '',
    timeSec: row.time ?? 0,
    unread: Math.max(0, row.unread ?? 0),
    sessionType,
    pinned: row.pinned === 1,
    ...(isManager && { isBusinessManager: true, managerUserId: managerOf(row) }),
  };
}

const MANAGER_SESSIONS = new Set(['MANAGER', '4', 'MERCHANT_CUSTOMER', 'CUSTOMER_CHAT']);

/** Some rows tell who the manager is only within another id. */
function managerOf({
  orderId = '',
  customerUserId,
  customerTimId,
  peerTimId,
}: ReturnType<typeof readRow>): string | undefined {
  return (
    customerUserId ||
    /customer_(.+)/i.exec(customerTimId ?? peerTimId ?? '')?.[1] ||
    /^CUS_([^_]+)_/i.exec(orderId)?.[1]
  );
}

/** All conversations of the open shop. One that is pinned may come in two of the lists. */
export async function fetchTimMerchantConversations(): Promise<
  ApiResult<MerchantImConversation[]>
> {
  const answer = await askChatService((merchantId) => ({ path: listPath(merchantId) }));
  return readAnswer(answer, (payload) => {
    const { pinned, customerOrders, customer_orders, conversations } = asApiRecord(payload);
    const byId = new Map<string, MerchantImConversation>();
    for (const list of [pinned, customerOrders ?? customer_orders, conversations]) {
      for (const row of entriesOf(list)) {
        const found = readConversation(row);
        if (found && !byId.has(found.conversationId)) byId.set(found.conversationId, found);
      }
    }
    return [...byId.values()];
  });
}

/** Opens the conversation with a business manager: the same one each time. */
export async function createTimManagerConversation(
  managerUserId: string,
): Promise<ApiResult<MerchantImConversation>> {
  const answer = await askChatService((merchantUserId) => ({
    path: PATHS.timConversations,
    method: 'POST',
    body: { sessionType: 4, merchantUserId, customerUserId: managerUserId },
  }));
  return theConversation(answer, '会话创建响应异常');
}

export async function pinTimConversation(
  conversationId: string,
  pinned: boolean,
): Promise<ApiResult<MerchantImConversation>> {
  const answer = await askChatService((merchantId) => ({
    path: `${listPath(merchantId)}/${encodeURIComponent(conversationId)}/pin`,
    method: 'PUT',
    query: { pinned: pinned ? 1 : 0 },
  }));
  return theConversation(answer, '置顶响应异常');
}

export async function markTimConversationRead(conversationId: string): Promise<ActionResult> {
  const path = `${conversationPath(conversationId)}/read`;
  return actionResult(await askChatService({ path, method: 'POST' }));
}

interface ConversationReport {
  conversationId: string;
  peerTimId: string;
  orderId: string;
  reasonType: string;
  reasonDetail: string;
}

/** Some services take reports only under the shop's own path. */
export async function reportTimConversation(report: ConversationReport): Promise<ActionResult> {
  const body = { ...report, reporterRole: 'merchant' };
  const path = `${conversationPath(report.conversationId)}/report`;
  const answer = await askChatService({ path, method: 'POST', body });
  if (answer.success) return { success: true };
  const second = await askChatService((merchantId) => ({
    path: `${listPath(merchantId)}/${encodeURIComponent(report.conversationId)}/report`,
    method: 'POST',
    body,
  }));
  return second.success ? { success: true } : answer;
}

export function conversationPath(conversationId: string): string {
  return `${PATHS.timConversations}/${encodeURIComponent(conversationId)}`;
}

function listPath(merchantId: string): string {
  return `${PATHS.timMerchants}${encodeURIComponent(merchantId)}/conversations`;
}

function theConversation(answer: ApiResult, missing: string): ApiResult<MerchantImConversation> {
  if (!answer.success) return answer;
  const conversation = readConversation(answer.data);
  if (conversation) return { success: true, data: conversation };
  return failure(wording(missing, '操作失败，请稍后重试'));
}
