/** What the app uses of the chat kit, in the kit's own words. */
export interface ChatKitLibrary {
  create(options: { SDKAppID: number }): ChatKit;
  EVENT: Record<ChatKitEvent, string>;
  TYPES: { CONV_C2C: string; KICKED_OUT_USERSIG_EXPIRED: string };
}

export type ChatKitEvent =
  | 'SDK_READY'
  | 'SDK_NOT_READY'
  /** Another phone took the login over, or its signature has expired: `data.type` says which. */
  | 'KICKED_OUT'
  | 'MESSAGE_RECEIVED'
  | 'CONVERSATION_LIST_UPDATED';

/** Whatever it refuses has a `code` and a `message`. Without a network an answer may never come. */
export interface ChatKit {
  setLogLevel(level: number): void;
  registerPlugin(plugins: Record<string, unknown>): void;
  on(event: string, handler: ChatKitHandler): void;
  off(event: string, handler: ChatKitHandler): void;
  login(user: ChatKitUser): Promise<unknown>;
  logout(): Promise<unknown>;
  /** Empty while nobody is logged in. */
  getLoginUser(): string;
  setMessageRead(read: { conversationID: string }): Promise<unknown>;
  createTextMessage(message: NewMessage<{ text: string }>): KitMessage;
  createImageMessage(message: NewMessage<{ file: KitFile }>): KitMessage;
  /** A message that is sent again arrives but once. */
  sendMessage(message: KitMessage): Promise<unknown>;
}

export type ChatKitHandler = (event: { data?: unknown }) => void;

export interface ChatKitUser {
  userID: string;
  userSig: string;
}

export interface NewMessage<Payload> {
  to: string;
  conversationType: string;
  payload: Payload;
  cloudCustomData: string;
}

/** As the phone's picker gives it. Without a name the kit can't send it. */
interface KitFile {
  uri: string;
  fileName: string;
  fileSize?: number;
  type: string;
}

export interface KitMessage {
  payload: unknown;
}
