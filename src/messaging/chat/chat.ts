import { AppState } from 'react-native';
import { createStore } from 'zustand/vanilla';
import type { MerchantImConversation } from '../../api/chat/conversations';
import { fetchTimConversationMessages, MESSAGE_TYPE } from '../../api/chat/messages';
import type { ApiResult } from '../../net/answer';
import { pickFromLibrary } from '../../platform/imagePicker';
import { createLoad } from '../../records/load';
import { loggedOut } from '../../session/appEvents';
import { act, newKey } from '../../ui/act';
import { READABLE_PHOTO, reportImagePickerError } from '../../ui/photos/photoPickers';
import { quietly } from '../../util/quietly';
import { CHAT_TEXTS } from './chatFailures';
import type { MerchantChatMessage } from './chatMessages';
import type { ChatSender, Sending } from './chatSender';
import type { ChatSession } from './chatSession';
import type { Conversations } from './conversations';
import { storeCopy } from './messageCopies';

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
  /** What is on its way or has failed, by the id of its bubble. */
  const undelivered = new Map<string, Delivery>();
  /** Names the act of sending: one at a time. */
  const sending = `chat ${conversationId}`;
  let isShown = false;
  let isPicking = false;
  /** The newest message of the other side that the merchant has seen. */
  let seen: string | undefined;

  loggedOut.listen(forget);

  return {
    store,
    history,
    sending,
    start,
    load,
    type: (text: string) => store.setState({ text }),
    sendText,
    sendPicture,
    sendAgain,
  };

  /** While it runs, the chat is in sight. It follows what comes in, and what it shows counts as read. */
  function start(): () => void {
    isShown = true;
    seen = undefined;
    void session.enterAgain();
    void load();
    const stopFollowing = conversations.follow(load);
    return () => {
      isShown = false;
      stopFollowing();
    };
  }

  /** As the service tells of it by now: at first it may not say who is at the other end. */
  function asKnown(): MerchantImConversation {
    const { items } = conversations.store.getState();
    return items.find((each) => each.conversationId === conversationId) ?? conversation;
  }

  /** The newest message of the other side. Undefined until the history is there. */
  function lastHeard(): string | undefined {
    const { data } = history.store.getState();
    return data && (data.findLast(({ isSelf }) => !isSelf)?.id ?? '');
  }

  async function load(): Promise<boolean> {
    const newest = (await history.load()) && lastHeard();
    // Nobody reads on a phone that was put away; whoever takes it up again does.
    if (
      isShown &&
      newest !== undefined &&
      newest !== seen &&
      AppState.currentState !== 'background'
    ) {
      seen = newest;
      void conversations.markRead(asKnown());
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

  /**
   * Who writes the same again means the message that has failed, until the customer has written, too: it may have
   * arrived, and a new one would be the second.
   */
  function sendText(): void {
    const text = store.getState().text.trim();
    if (!text) return;
    const heard = lastHeard();
    const failed = [...undelivered.values()].find(
      ({ message, inAnswerTo = heard }) => message.text === text && inAnswerTo === heard,
    );
    const written = {
      inAnswerTo: heard,
      message: { text, msgType: MESSAGE_TYPE.text },
      send: sender.textTo(asKnown, text),
      refused: '发送失败',
    };
    deliver(failed ?? written, () => store.setState({ text: '' }));
  }

  async function sendPicture(): Promise<void> {
    if (isPicking) return;
    isPicking = true;
    const picked = await pickFromLibrary(READABLE_PHOTO).finally(() => {
      isPicking = false;
    });
    const [picture] = picked.assets ?? [];
    if (reportImagePickerError(picked) || !picture?.uri) return;
    const { uri } = picture;
    deliver({
      message: { text: '[图片]', msgType: MESSAGE_TYPE.picture, localImageUri: uri },
      send: sender.pictureTo(asKnown, { ...picture, uri }),
      refused: '图片发送失败',
    });
  }

  function sendAgain(id: string): void {
    const failed = undelivered.get(id);
    if (failed) deliver(failed);
  }

  /** Only what was written and did not get through is kept for the next login. A logout deletes picked pictures. */
  function forget(): void {
    history.clear();
    for (const [id, { message }] of undelivered) {
      if (message.msgType === MESSAGE_TYPE.picture) undelivered.delete(id);
    }
    store.setState(({ own }) => ({ own: own.filter(({ id }) => undelivered.has(id)) }));
  }

  /** The bubble stands there from the press on, and stays when the message did not get through. */
  function deliver(written: Delivery, onBegin?: () => void): void {
    const { id = newKey('message'), message, send, refused } = written;
    const now = Math.floor(Date.now() / 1000);
    const show = (state: Partial<MerchantChatMessage>) =>
      store.setState(({ own }) => ({
        own: [
          ...own.filter((other) => other.id !== id),
          { ...message, id, isSelf: true, timeSec: now, ...state },
        ],
      }));
    void act({
      on: sending,
      async send() {
        onBegin?.();
        undelivered.set(id, { ...written, id });
        show({ isPending: true });
        const sent = await send();
        if (!sent.success) {
          if (undelivered.has(id)) show({ isFailed: true });
          return sent;
        }
        undelivered.delete(id);
        const { timMsgId, msgTime: timeSec, msgType, content } = sent.data;
        const imageUrl = msgType === MESSAGE_TYPE.picture ? content : undefined;
        show({ id: timMsgId, timeSec, imageUrl });
        quietly(() => storeCopy(sent.data).then(() => isShown && load()));
        return sent;
      },
      refused,
      unsure: CHAT_TEXTS.network,
      about: () => (isShown ? undefined : conversation.customerName),
    });
  }
}

interface Delivery {
  /** The id of its bubble, once it has one. */
  id?: string;
  /** The newest message of the other side at that time, where the history was there. */
  inAnswerTo?: string;
  message: Pick<MerchantChatMessage, 'text' | 'msgType' | 'localImageUri'>;
  send: Sending;
  refused: string;
}
