import type { MerchantImConversation } from '../../api/chat/conversations';

/** The grounds of the initials, which are white. */
const CONVERSATION_AVATAR_PALETTE = ['#3B82F6', '#8B5CF6', '#F97316', '#EC4899', '#06B6D4'];

/** The round mark before a conversation: an initial, or the sign of the platform where there is none. */
export function avatarOf(conversation: MerchantImConversation) {
  const { conversationId, customerName } = conversation;
  if (isService(conversation)) return { colour: '#3B82F6' };
  const hash = Math.abs(hashOf(conversationId || customerName));
  return { initial: initialOf(customerName), colour: CONVERSATION_AVATAR_PALETTE[hash % 5] };
}

/** The first character of a name, which may be an emoji. */
export function initialOf(name: string): string {
  return [...name][0] ?? '客';
}

/** "张同学 · 订单 #2027…" */
export function titleOf(conversation: MerchantImConversation): string {
  const { title, customerName, sessionType, orderNo, isBusinessManager } = conversation;
  if (isService(conversation) || sessionType.toUpperCase() === 'PROVIDER') {
    return title || '客服会话';
  }
  return orderNo && !isBusinessManager ? `${customerName} · 订单 #${orderNo}` : customerName;
}

/** Whether to offer the ready answers. They are for customers, not for people of the platform. */
export function shouldShowOrderQuickReplies(conversation: MerchantImConversation): boolean {
  const { isBusinessManager, sessionType } = conversation;
  return !isBusinessManager && !isService(conversation) && sessionType.toUpperCase() !== 'PROVIDER';
}

/** Names count only where the service names no kind: a customer may call themselves "平台客服", too. */
function isService({ sessionType, customerName }: MerchantImConversation): boolean {
  const type = sessionType.toUpperCase();
  if (type === 'CUSTOMER_ORDER') return false;
  return type === 'SERVICE' || /官方客服|平台客服/.test(customerName);
}

function hashOf(text: string): number {
  let hash = 0;
  for (let index = 0; index < text.length; index += 1) {
    hash = (Math.imul(hash, 31) + text.charCodeAt(index)) | 0;
  }
  return hash;
}
