import { createStore } from 'zustand/vanilla';
import { fetchTimUserSig, type TimUserSig } from '../../api/chat/messages';
import { type ApiResult, failure } from '../../net/answer';
import { DomainType, getAppliedDomainType } from '../../net/domains';
import { currentMerchant } from '../../net/merchantRequest';
import type { ChatKit, ChatKitLibrary } from '../../platform/chatKit';
import { openChatKit } from '../../platform/openChatKit';
import { loggedOut, shopChanged, takeShopTicket } from '../../session/appEvents';
import { settings } from '../../settings';
import { createLatest } from '../../util/latest';
import { ignoreFailure } from '../../util/quietly';
import { createSerialQueue } from '../../util/serialQueue';
import {
  CHAT_TEXTS,
  isRepeatedLogin,
  isSignatureExpired,
  isTimAccountQuotaExceededError,
  kitFailure,
} from './chatFailures';

type ChatSessionState =
  | { name: 'loggedOut' }
  | { name: 'loggingIn'; merchantId: string }
  | { name: 'ready'; merchantId: string; login: ChatLogin }
  /** The chat kit lets the shop in no more: it can read its chats, and not write. */
  | { name: 'httpOnly'; merchantId: string }
  /**
   * Another phone of the shop took the login over. To take it back at once would throw out that one, and so
   * on for ever: it is taken back when the merchant wants to chat here.
   */
  | { name: 'thrownOut'; merchantId: string };

export interface ChatLogin {
  kit: ChatKit;
  library: ChatKitLibrary;
  /** The shop, as the chat kit knows it. */
  ownId: string;
}

export type ChatSession = ReturnType<typeof createChatSession>;

/** Without a network the chat kit may never answer. */
const ANSWER_LIMIT_MS = 15_000;
const READY_LIMIT_MS = 8000;
/** After a refusal for the quota the kit may still become ready, a moment later. */
const QUOTA_LIMIT_MS = 3000;

const LOGGED_OUT: ChatSessionState = { name: 'loggedOut' };

/**
 * The open shop's login to the chat kit. There is one at a time, and whatever is known belongs to the
 * shop that it was asked for: after a switch nothing of the last one serves the next.
 */
export function createChatSession() {
  const store = createStore<ChatSessionState>(() => LOGGED_OUT);
  const inTurn = createSerialQueue();
  const logins = createLatest();
  let opened: { appId: string; login: Promise<Omit<ChatLogin, 'ownId'>> } | undefined;
  let underWay: { merchantId: string; login: Promise<ApiResult<ChatLogin>> } | undefined;
  let own: { merchantId: string; id: string } | undefined;
  let isKitReady = false;
  const newsListeners = new Set<() => void>();

  shopChanged.listen(forget);
  loggedOut.listen(logOut);

  return {
    store,
    ensureReady,
    enterAgain,
    resolveOwnId,
    /** Hears that messages came or went, and not which. */
    listenToNews: (listener: () => void) => void newsListeners.add(listener),
    logOut,
  };

  /** Whoever asks while a login is under way shares it. Forced, it also tries what was refused before. */
  async function ensureReady(isForced = false): Promise<ApiResult<ChatLogin>> {
    const isSameShop = takeShopTicket();
    const merchant = await currentMerchant();
    if (!merchant || !isSameShop()) return failure(CHAT_TEXTS.noShop);
    const { merchantId } = merchant;
    if (underWay?.merchantId === merchantId) return underWay.login;

    const state = store.getState();
    if (!isForced && 'merchantId' in state && state.merchantId === merchantId) {
      if (state.name === 'ready') return { success: true, data: state.login };
      if (state.name === 'httpOnly') return failure(CHAT_TEXTS.quota);
      if (state.name === 'thrownOut') return failure(CHAT_TEXTS.unavailable);
    }
    const isNewest = logins.take();
    const login = inTurn(() => logIn(merchantId, () => isNewest() && isSameShop()));
    underWay = { merchantId, login };
    return login;
  }

  /** Logs in for a merchant who opens a chat or writes, also where `ensureReady` gave up earlier. */
  function enterAgain(): Promise<ApiResult<ChatLogin>> {
    return ensureReady(['httpOnly', 'thrownOut'].includes(store.getState().name));
  }

  async function logIn(merchantId: string, isWanted: () => boolean): Promise<ApiResult<ChatLogin>> {
    if (!isWanted()) return failure(CHAT_TEXTS.unavailable);
    store.setState({ name: 'loggingIn', merchantId }, true);
    const answer = await enter(merchantId).catch((refusal) => kitFailure(refusal));
    if (!isWanted()) return failure(CHAT_TEXTS.unavailable);
    underWay = undefined;
    const isOverQuota = answer.message === CHAT_TEXTS.quota;
    if (answer.success) store.setState({ name: 'ready', merchantId, login: answer.data }, true);
    else store.setState(isOverQuota ? { name: 'httpOnly', merchantId } : LOGGED_OUT, true);
    return answer;
  }

  async function enter(merchantId: string): Promise<ApiResult<ChatLogin>> {
    let signature = await sign(merchantId);
    if (!signature.success) return signature;
    const { kit, library } = await openKit();
    const ownId = signature.data.timUserId;
    const done: ApiResult<ChatLogin> = { success: true, data: { kit, library, ownId } };

    const user = kit.getLoginUser();
    if (user && user !== ownId) await answerOf(kit.logout()).catch(() => {});
    if (user !== ownId || !isKitReady) {
      let refusal = await refusalOf(kit, signature.data);
      if (isSignatureExpired(refusal)) {
        signature = await sign(merchantId);
        if (!signature.success) return signature;
        refusal = await refusalOf(kit, signature.data);
      }
      if (isTimAccountQuotaExceededError(refusal)) {
        return (await untilReady(QUOTA_LIMIT_MS)) ? done : kitFailure(refusal);
      }
      if (refusal) return kitFailure(refusal);
    }
    await untilReady(READY_LIMIT_MS);
    return done;
  }

  async function sign(merchantId: string): Promise<ApiResult<TimUserSig>> {
    const signature = await fetchTimUserSig(merchantId);
    if (signature.success) own = { merchantId, id: signature.data.timUserId };
    return signature;
  }

  /** One instance for each environment, as the kit itself has it. */
  async function openKit() {
    const appId = resolveTimSdkAppIdForDomain();
    if (opened?.appId !== appId) {
      isKitReady = false;
      opened = { appId, login: openChatKit(appId) };
      opened.login.then(listen, () => {
        opened = undefined;
      });
    }
    return opened.login;
  }

  function tellNews(): void {
    for (const listener of newsListeners) listener();
  }

  function listen({ kit, library: { EVENT, TYPES } }: Omit<ChatLogin, 'ownId'>): void {
    kit.on(EVENT.SDK_READY, () => {
      isKitReady = true;
      // The kit does not tell of what came while it was offline: the list is loaded again.
      tellNews();
    });
    kit.on(EVENT.SDK_NOT_READY, () => {
      isKitReady = false;
      if (store.getState().name === 'ready') store.setState(LOGGED_OUT, true);
    });
    kit.on(EVENT.KICKED_OUT, ({ data }) => {
      isKitReady = false;
      const isExpired = Object(data).type === TYPES.KICKED_OUT_USERSIG_EXPIRED;
      // A login that is under way is newer than the one that was taken over.
      if (!own || store.getState().name === 'loggingIn') return;
      const { merchantId } = own;
      store.setState(isExpired ? LOGGED_OUT : { name: 'thrownOut', merchantId }, true);
    });
    kit.on(EVENT.MESSAGE_RECEIVED, tellNews);
    kit.on(EVENT.CONVERSATION_LIST_UPDATED, tellNews);
  }

  async function untilReady(limitMs: number): Promise<boolean> {
    const { kit, library } = await openKit();
    const { SDK_READY } = library.EVENT;
    if (!isKitReady) {
      await new Promise<void>((resolve) => {
        const end = () => {
          clearTimeout(limit);
          kit.off(SDK_READY, end);
          resolve();
        };
        const limit = setTimeout(end, limitMs);
        kit.on(SDK_READY, end);
      });
    }
    return isKitReady;
  }

  /** The shop's own id in its chats, which tells its messages from the others. Needs no login to the kit. */
  async function resolveOwnId(): Promise<ApiResult<string>> {
    const merchant = await currentMerchant();
    if (!merchant) return failure(CHAT_TEXTS.noShop);
    const { merchantId } = merchant;
    if (own?.merchantId === merchantId) return { success: true, data: own.id };
    const signature = await sign(merchantId);
    return signature.success ? { success: true, data: signature.data.timUserId } : signature;
  }

  /** Another shop is open: a login that is under way counts no more. */
  function forget(): void {
    logins.drop();
    underWay = undefined;
    own = undefined;
    store.setState(LOGGED_OUT, true);
  }

  /** Nobody waits for the kit, which may take its time. */
  function logOut(): void {
    forget();
    ignoreFailure(
      inTurn(async () => {
        const kit = (await opened?.login)?.kit;
        if (kit?.getLoginUser()) await answerOf(kit.logout());
      }),
    );
  }
}

/** The environments of the real shops have chat users of their own. */
export function resolveTimSdkAppIdForDomain(type = getAppliedDomainType()): string {
  const { releaseAppId, testAppId } = settings.instantMessaging;
  return [DomainType.RELEASE, DomainType.STAGE].includes(type) ? releaseAppId : testAppId;
}

/** What the kit refuses a login with; nothing when the user is in, also by an earlier one. */
async function refusalOf(kit: ChatKit, { timUserId, userSig }: TimUserSig): Promise<unknown> {
  try {
    await answerOf(kit.login({ userID: timUserId, userSig }));
    return undefined;
  } catch (refusal) {
    return isRepeatedLogin(refusal) ? undefined : refusal;
  }
}

/** What the kit answers within the limit. Some refusals come as an answer with a code. */
export async function answerOf(
  asked: Promise<unknown>,
  limitMs = ANSWER_LIMIT_MS,
): Promise<unknown> {
  let limit: ReturnType<typeof setTimeout> | undefined;
  const late = new Promise((_, reject) => {
    limit = setTimeout(() => reject({ code: 2801, message: 'timeout' }), limitMs);
  });
  try {
    const answer = await Promise.race([asked, late]);
    const { code } = Object(answer);
    if (typeof code === 'number' && code !== 0) throw answer;
    return answer;
  } finally {
    clearTimeout(limit);
  }
}
