import { createStore } from 'zustand/vanilla';
import type { MerchantImConversation } from '../../api/chat/conversations';
import {
  fetchTimConversationMessages,
  type ImMessageReport,
  MESSAGE_TYPE,
  reportTimMessage,
} from '../../api/chat/messages';
import type { ApiResult } from '../../net/answer';
import { createLoad } from '../../records/load';
import { act } from '../../ui/act';
import {
  launchImageLibraryWithPermission,
  READABLE_PHOTO,
  reportImagePickerError,
} from '../../ui/photos/photoPickers';
import { CHAT_TEXTS } from './chatFailures';
import type { MerchantChatMessage } from './chatMessages';
import type { ChatSender } from './chatSender';
import type { ChatSession } from './chatSession';
import type { Conversations } from './conversations';

interface ChatState {
  /** What stands in the field. */
  text: string;
  /** What the merchant sent from this phone since the app began, oldest first. */
  own: readonly MerchantChatMessage[];
}

interface ChatSurroundings {
  session: ChatSession;
  sender: ChatSender;
  conversations: Conversations;
}

export type Chat = ReturnType<typeof createChat>;

/**
 * One conversation, its history and what is being written. It outlives its screen: whoever comes back
 * finds what they typed, and what could not be sent.
 */
export function createChat(
  conversation: MerchantImConversation,
  { session, sender, conversations }: ChatSurroundings,
) {
  const { conversationId } = conversation;
  const store = createStore<ChatState>(() => ({ text: '', own: [] }));
  const history = createLoad(fetchHistory);
  /**
   * Copies of sent messages that may be missing in the platform's history. They are sent there again with
   * the next load.
   */
  const unstored = new Map<string, ImMessageReport>();
  /** Names the act of sending: one at a time. */
  const sending = `chat ${conversationId}`;
  let isShown = false;
  let isPicking = false;

  return {
    store,
    history,
    sending,
    start,
    type: (text: string) => store.setState({ text }),
    sendText,
    sendPicture,
  };

  /** While it runs, the chat follows what comes in, and all of it counts as read. */
  function start(): () => void {
    isShown = true;
    void load();
    const stopFollowing = conversations.follow(() => load());
    const stopShowing = conversations.show(conversation);
    return () => {
      isShown = false;
      stopFollowing();
      stopShowing();
    };
  }

  async function load(): Promise<boolean> {
    const messages = await history.load();
    const stored = new Set(messages?.map(({ id }) => id));
    for (const [id, copy] of messages ? unstored : []) {
      if (stored.has(id)) unstored.delete(id);
      else void storeCopy(copy);
    }
    return history.store.getState().failure?.kind !== 'noAnswer';
  }

  async function fetchHistory(): Promise<ApiResult<MerchantChatMessage[]>> {
    const [own, answer] = await Promise.all([
      session.resolveOwnId(),
      fetchTimConversationMessages(conversationId),
    ]);
    if (!own.success) return own;
    if (!answer.success) return answer;
    const data = answer.data.map(({ fromTimId, ...message }) => ({
      ...message,
      isSelf: fromTimId === own.data,
    }));
    return { success: true, data };
  }

  function sendText(): void {
    const text = store.getState().text.trim();
    if (!text) return;
    deliver({
      message: { text, msgType: MESSAGE_TYPE.text },
      send() {
        store.setState({ text: '' });
        return sender.sendText(conversation, text);
      },
      refused: '发送失败',
      // Whoever wrote on meanwhile keeps that.
      onRefused: () => store.setState((state) => ({ text: state.text || text })),
    });
  }

  async function sendPicture(): Promise<void> {
    if (isPicking) return;
    isPicking = true;
    const picked = await launchImageLibraryWithPermission(READABLE_PHOTO, 'generic', {
      silent: true,
    }).finally(() => {
      isPicking = false;
    });
    const [picture] = picked.assets ?? [];
    if (reportImagePickerError(picked) || !picture?.uri) return;
    const { uri } = picture;
    deliver({
      message: { text: '[图片]', msgType: MESSAGE_TYPE.picture, localImageUri: uri },
      send: () => sender.sendPicture(conversation, { ...picture, uri }),
      refused: '图片发送失败',
    });
  }

  /** The bubble stands there from the press on, and goes when the message did not get through. */
  function deliver({ message, send, refused, onRefused }: Delivery): void {
    const now = Date.now();
    const pending: MerchantChatMessage = {
      ...message,
      id: `pending_${now}`,
      isSelf: true,
      isPending: true,
      timeSec: Math.floor(now / 1000),
    };
    const others = () => store.getState().own.filter((each) => each !== pending);
    void act({
      on: sending,
      async send() {
        store.setState(({ own }) => ({ own: [...own, pending] }));
        const sent = await send();
        // The other side has it by now, whichever shop is open here.
        if (sent.success) void storeCopy(sent.data).then(() => isShown && load());
        return sent;
      },
      refused,
      unsure: CHAT_TEXTS.network,
      about: () => (isShown ? undefined : conversation.customerName),
      onDone(copy) {
        if (!copy) return;
        const { timMsgId: id, msgTime: timeSec, msgType, content } = copy;
        const imageUrl = msgType === MESSAGE_TYPE.picture ? content : undefined;
        const sent = { ...message, id, isSelf: true, timeSec, imageUrl };
        store.setState({ own: [...others(), sent] });
      },
      onRefused() {
        store.setState({ own: others() });
        onRefused?.();
      },
    });
  }

  async function storeCopy(copy: ImMessageReport): Promise<void> {
    unstored.delete(copy.timMsgId);
    const answer = await reportTimMessage(copy);
    if (!answer.success) unstored.set(copy.timMsgId, copy);
  }
}

interface Delivery {
  message: Pick<MerchantChatMessage, 'text' | 'msgType' | 'localImageUri'>;
  send: () => Promise<ApiResult<ImMessageReport>>;
  refused: string;
  onRefused?: () => void;
}
