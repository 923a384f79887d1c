import { type ImMessageReport, MESSAGE_TYPE } from '../../api/chat/messages';
import { secondsOf } from '../../api/chat/secondsOf';
import { uploadImage } from '../../api/documents/uploadImage';
import { exact, filledText, given, readBy, recordReader } from '../../api/read';
import { type ApiRecord, asApiRecord, entriesOf, isApiRecord } from '../../api/values';
import { type ApiResult, failure } from '../../net/answer';
import type { KitMessage, NewMessage } from '../../platform/chatKit';
import { takeShopTicket } from '../../session/appEvents';
import { isRemoteHttpUrl } from '../../util/text';
import { CHAT_TEXTS, isConnectionLost, kitFailure } from './chatFailures';
import { answerOf, type ChatLogin, type ChatSession } from './chatSession';

export interface PickedPicture {
  uri: string;
  fileName?: string;
  fileSize?: number;
  type?: string;
}

export interface Receiver {
  conversationId: string;
  peerId: string;
}

interface Sending {
  to: Receiver;
  /** The same text, or the same picture, is the same message. */
  what: string;
  limitMs: number;
  create: (login: ChatLogin, address: Omit<NewMessage<never>, 'payload'>) => KitMessage;
  /** What the platform's history is told, once the kit has sent it. */
  describe: (payload: unknown) => Pick<ImMessageReport, 'msgType' | 'content' | 'extraJson'>;
}

const TEXT_LIMIT_MS = 15_000;
const PICTURE_LIMIT_MS = 120_000;

export type ChatSender = ReturnType<typeof createChatSender>;

/**
 * Sends to customers and managers through the chat kit. The result is the copy of the message that the
 * platform's history shall get.
 */
export function createChatSender(session: ChatSession) {
  /**
   * What failed last in a conversation: it may have arrived all the same. Pressed again, the same message
   * goes out once more, and arrives but once; a new one might be the second.
   */
  const failed = new Map<string, { what: string; message: KitMessage }>();

  return { sendText, sendPicture, forget: () => failed.clear() };

  function sendText(to: Receiver, text: string): Promise<ApiResult<ImMessageReport>> {
    return send({
      to,
      what: text,
      limitMs: TEXT_LIMIT_MS,
      create: ({ kit }, address) => kit.createTextMessage({ ...address, payload: { text } }),
      describe: () => ({ msgType: MESSAGE_TYPE.text, content: text }),
    });
  }

  async function sendPicture(
    to: Receiver,
    { uri, fileName, fileSize, type }: PickedPicture,
  ): Promise<ApiResult<ImMessageReport>> {
    const { url, message } = await uploadImage(uri, { isKept: true });
    if (!url) return failure(message || '图片上传失败');
    const file = {
      uri,
      name: fileName || 'image.jpg',
      size: fileSize,
      type: type || 'image/jpeg',
    };
    return send({
      to,
      // Picked again, it is another copy of the file.
      what: fileSize ? `${type} ${fileSize}` : uri,
      limitMs: PICTURE_LIMIT_MS,
      create: ({ kit }, address) => kit.createImageMessage({ ...address, payload: { file } }),
      describe(payload) {
        const content = pictureUrlIn(asApiRecord(payload)) ?? url;
        const extraJson = JSON.stringify({ url: content, localPath: uri });
        return { msgType: MESSAGE_TYPE.picture, content, extraJson };
      },
    });
  }

  async function send({
    to: { conversationId, peerId },
    what,
    limitMs,
    create,
    describe,
  }: Sending): Promise<ApiResult<ImMessageReport>> {
    if (!peerId) return failure(CHAT_TEXTS.unavailable);
    const isSameShop = takeShopTicket();
    // Whoever was over the quota may be let in by now.
    const first = await session.ensureReady(session.store.getState().name === 'httpOnly');
    if (!first.success) return first;
    const { ownId, library } = first.data;

    const earlier = failed.get(conversationId);
    const message =
      earlier?.what === what
        ? earlier.message
        : create(first.data, {
            to: peerId,
            conversationType: library.TYPES.CONV_C2C,
            cloudCustomData: JSON.stringify({ orderId: conversationId, order_no: conversationId }),
          });

    /** Another shop may have been opened meanwhile: nothing leaves in its name. */
    async function trySend({ kit }: ChatLogin) {
      if (!isSameShop()) throw { message: CHAT_TEXTS.unavailable };
      if (kit.getLoginUser() !== ownId) throw { message: 'not login' };
      return readSent(await answerOf(kit.sendMessage(message), limitMs));
    }

    try {
      const { id, time, payload } = await trySend(first.data).catch(async (refusal) => {
        if (!isConnectionLost(refusal)) throw refusal;
        const again = await session.ensureReady(true);
        if (!again.success) throw again;
        return trySend(again.data);
      });
      if (!id) throw { message: '发送失败，请稍后重试' };
      failed.delete(conversationId);
      const msgTime = time || Math.floor(Date.now() / 1000);
      const sent = { conversationId, timMsgId: id, fromTimId: ownId, toTimId: peerId, msgTime };
      return { success: true, data: { ...sent, ...describe(payload) } };
    } catch (refusal) {
      failed.set(conversationId, { what, message });
      return kitFailure(refusal, '发送失败');
    }
  }
}

const readMessage = recordReader({
  id: filledText(exact('ID'), 'id', 'msgID', 'msgId', 'messageID', 'messageId', 'clientId'),
  time: readBy(secondsOf, 'time', 'lastTime'),
  payload: given('payload'),
});

/** The sent message stands somewhere in the kit's answer. */
function readSent(answer: unknown) {
  const whole = asApiRecord(answer);
  const data = isApiRecord(whole.data) ? whole.data : whole;
  return readMessage([data.message, data.Message, whole.message].find(isApiRecord) ?? data);
}

/** The kit keeps a sent picture in several sizes, the original under type 0. */
function pictureUrlIn(payload: ApiRecord): string | undefined {
  const sizes = [payload.imageInfoArray, payload.imageList].flatMap((list) =>
    entriesOf(list)
      .map(asApiRecord)
      .sort((one, other) => Number(one.type ?? 999) - Number(other.type ?? 999)),
  );
  return [payload, ...sizes]
    .flatMap(({ url, imageUrl, image_url }) => [url, imageUrl, image_url])
    .map((url) => String(url ?? '').trim())
    .map((url) => (url.startsWith('//') ? `https:${url}` : url))
    .find(isRemoteHttpUrl);
}
