import { type ApiResult, failure } from '../../net/answer';
import { PATHS } from '../../net/paths';
import { isRemoteHttpUrl } from '../../util/text';
import { wording } from '../../util/wording';
import { type ActionResult, readAnswer } from '../outcome';
import { int, readBy, recordReader, text, trimmedText } from '../read';
import { asApiRecord, entriesOf, parseJsonIfString } from '../values';
import { askChatService } from './chatService';
import { conversationPath } from './conversations';
import { secondsOf } from './secondsOf';

/** So many messages a conversation shows: the newest. */
export const NEWEST = 50;

export const MESSAGE_TYPE = { text: 1, picture: 2, orderCard: 3 } as const;

/** One message as the platform keeps it. */
interface StoredMessage {
  /** The chat kit's own id. */
  id: string;
  fromTimId: string;
  text: string;
  timeSec: number;
  msgType: number;
  imageUrl?: string;
}

/** With whom the shop talks to the chat kit. */
export interface TimUserSig {
  timUserId: string;
  userSig: string;
}

const readSignature = recordReader({
  timUserId: trimmedText('timUserId', 'userId'),
  userSig: trimmedText('userSig'),
});

/** What lets a shop into the chat kit. */
export async function fetchTimUserSig(userId: string): Promise<ApiResult<TimUserSig>> {
  const answer = await askChatService({
    path: PATHS.timUserSig,
    method: 'POST',
    body: { userType: 1, userId },
  });
  if (!answer.success) return answer;
  const { timUserId, userSig } = readSignature(answer.data);
  if (!timUserId || !userSig)
    return failure(wording('IM 登录参数不完整', '聊天暂时不可用，请稍后重试'));
  return { success: true, data: { timUserId, userSig } };
}

/** The newest messages of a conversation, oldest first. */
export async function fetchTimConversationMessages(
  conversationId: string,
): Promise<ApiResult<StoredMessage[]>> {
  const answer = await askChatService({
    path: `${conversationPath(conversationId)}/messages`,
    query: { pn: 0, ps: NEWEST, asc: 1 },
  });
  return readAnswer(answer, (payload) => {
    const { page_list, list } = asApiRecord(payload);
    return entriesOf(page_list ?? list).flatMap((row) => readMessage(row) ?? []);
  });
}

const readRow = recordReader({
  id: trimmedText('timMsgId'),
  fromTimId: text('fromTimId'),
  msgType: int('msgType'),
  content: trimmedText('content'),
  extra: readBy((json) => asApiRecord(parseJsonIfString(json)), 'extraJson'),
  timeSec: readBy(secondsOf, 'msgTime'),
});

function readMessage(source: unknown): StoredMessage | undefined {
  const {
    id,
    fromTimId = '',
    msgType = MESSAGE_TYPE.text,
    content = '',
    extra = {},
    timeSec = 0,
  } = readRow(source);
  if (!id) return undefined;
  const message = { id, fromTimId, timeSec, msgType };
  if (msgType === MESSAGE_TYPE.orderCard) return { ...message, text: '[订单卡片]' };
  if (msgType !== MESSAGE_TYPE.picture) return { ...message, text: content || '[消息]' };
  const address = extra.url ?? extra.imageUrl ?? extra.image_url;
  const imageUrl = [content, address].find(
    (url): url is string => typeof url === 'string' && isRemoteHttpUrl(url),
  );
  return { ...message, text: '[图片]', ...(imageUrl && { imageUrl: imageUrl.trim() }) };
}

/** The copy of a message that went out through the chat kit, for the platform's history. */
export interface ImMessageReport {
  conversationId: string;
  timMsgId: string;
  fromTimId: string;
  toTimId: string;
  msgType: number;
  content: string;
  extraJson?: string;
  msgTime: number;
}

export async function reportTimMessage(report: ImMessageReport): Promise<ActionResult> {
  const answer = await askChatService({
    path: PATHS.timMessages,
    method: 'POST',
    body: { ...report },
  });
  if (!answer.success) return answer;
  return readRow(answer.data).id ? { success: true } : failure('消息上报响应异常');
}
