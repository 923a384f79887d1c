import { type ImMessageReport, MESSAGE_TYPE } from '../../api/chat/messages';
import { secondsOf } from '../../api/chat/secondsOf';
import { type UploadImageResult, uploadImage } from '../../api/documents/uploadImage';
import { exact, filledText, given, readBy, recordReader } from '../../api/read';
import { type ApiRecord, asApiRecord, entriesOf, isApiRecord } from '../../api/values';
import { type ApiResult, failure } from '../../net/answer';
import type { KitMessage, NewMessage } from '../../platform/chatKit';
import { letGo } from '../../platform/pickedFile';
import { isRemoteHttpUrl } from '../../util/text';
import { CHAT_TEXTS, isConnectionLost, isSignatureExpired, kitFailure } from './chatFailures';
import { answerOf, type ChatLogin, type ChatSession } from './chatSession';

interface PickedPicture {
  uri: string;
  fileName?: string;
  fileSize?: number;
  type?: string;
}

/** Whom a message is for. It is asked for each time: the service may tell it only later. */
type To = () => Receiver;

interface Receiver {
  conversationId: string;
  peerId: string;
}

/**
 * Sends one message, and answers with the copy of it that the platform's history shall get. Without an
 * answer it may have arrived: called again, it sends the same message, which arrives but once.
 */
export type Sending = () => Promise<ApiResult<ImMessageReport>>;

interface Message {
  limitMs: number;
  create: (login: ChatLogin, address: Omit<NewMessage<never>, 'payload'>) => KitMessage;
  /** What the platform's history is told, once the kit has sent it. */
  describe: (payload: unknown) => Pick<ImMessageReport, 'msgType' | 'content' | 'extraJson'>;
}

const TEXT_LIMIT_MS = 15_000;
const PICTURE_LIMIT_MS = 120_000;

export type ChatSender = ReturnType<typeof createChatSender>;

/** Sends to customers and managers through the chat kit. */
export function createChatSender(session: ChatSession) {
  return { textTo, pictureTo };

  function textTo(to: To, text: string): Sending {
    return messageTo(to, {
      limitMs: TEXT_LIMIT_MS,
      create: ({ kit }, address) => kit.createTextMessage({ ...address, payload: { text } }),
      describe: () => ({ msgType: MESSAGE_TYPE.text, content: text }),
    });
  }

  function pictureTo(to: To, { uri, fileName, fileSize, type }: PickedPicture): Sending {
    let uploaded: UploadImageResult = { success: false };
    const file = {
      uri,
      fileName: fileName || 'image.jpg',
      fileSize,
      type: type || 'image/jpeg',
    };
    const send = messageTo(to, {
      limitMs: PICTURE_LIMIT_MS,
      create: ({ kit }, address) => kit.createImageMessage({ ...address, payload: { file } }),
      describe(payload) {
        const content = pictureUrlIn(asApiRecord(payload)) ?? uploaded.url ?? '';
        const extraJson = JSON.stringify({ url: content, localPath: uri });
        return { msgType: MESSAGE_TYPE.picture, content, extraJson };
      },
    });

    return async () => {
      // The kit reads the file once more.
      if (!uploaded.url) uploaded = await uploadImage(uri, { isKept: true });
      const { url, message } = uploaded;
      if (!url) return failure(message || '图片上传失败');
      const answer = await send();
      if (answer.success) void letGo(uri, url, 'picture');
      return answer;
    };
  }

  function messageTo(to: To, { limitMs, create, describe }: Message): Sending {
    let message: KitMessage | undefined;

    return async () => {
      const { conversationId, peerId } = to();
      if (!peerId) return failure(CHAT_TEXTS.unavailable);
      const first = await session.enterAgain();
      if (!first.success) return first;
      const { ownId, library } = first.data;

      async function trySend(login: ChatLogin) {
        // The kit may have kept the login of another shop: nothing leaves in its name.
        if (login.kit.getLoginUser() !== ownId) throw { message: 'not login' };
        message ??= create(login, {
          to: peerId,
          conversationType: library.TYPES.CONV_C2C,
          cloudCustomData: JSON.stringify({ orderId: conversationId, order_no: conversationId }),
        });
        return readSent(await answerOf(login.kit.sendMessage(message), limitMs));
      }

      try {
        const { id, time, payload } = await trySend(first.data).catch(async (refusal) => {
          const isExpired = isSignatureExpired(refusal);
          if (!isExpired && !isConnectionLost(refusal)) throw refusal;
          // Who is logged in can't hand the kit a new signature.
          if (isExpired) session.logOut();
          const again = await session.ensureReady(true);
          if (!again.success) throw again;
          return trySend(again.data);
        });
        if (!id) throw { message: '发送失败，请稍后重试' };
        const msgTime = time || Math.floor(Date.now() / 1000);
        const sent = { conversationId, timMsgId: id, fromTimId: ownId, toTimId: peerId, msgTime };
        return { success: true, data: { ...sent, ...describe(payload) } };
      } catch (refusal) {
        return kitFailure(refusal, '发送失败');
      }
    };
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
