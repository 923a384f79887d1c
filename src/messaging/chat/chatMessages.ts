import { MESSAGE_TYPE, NEWEST } from '../../api/chat/messages';

/** One bubble of a chat. */
export interface MerchantChatMessage {
  id: string;
  text: string;
  isSelf: boolean;
  timeSec: number;
  /** One of `MESSAGE_TYPE`. */
  msgType: number;
  imageUrl?: string;
  /** The file on this device that was sent. */
  localImageUri?: string;
  /** It is on its way. */
  isPending?: boolean;
  /** It may not have arrived, and waits to be sent again. */
  isFailed?: boolean;
}

/**
 * What a chat shows, oldest first: the newest messages of the platform's history, and those of the
 * merchant that it does not have yet, or may never get.
 */
export function mergeMerchantChatMessages(
  server: readonly MerchantChatMessage[],
  local: readonly MerchantChatMessage[],
): MerchantChatMessage[] {
  const own = new Map(local.filter(({ isSelf }) => isSelf).map((message) => [message.id, message]));
  const known = new Set(server.map(({ id }) => id));
  // The history gives its newest page only. Own messages from before that page would stand there alone,
  // without what the customer wrote between them.
  const since = server.length >= NEWEST ? Math.min(...server.map(({ timeSec }) => timeSec)) : 0;
  const missing = [...own.values()].filter(
    ({ id, timeSec, isPending, isFailed }) =>
      !known.has(id) && (isPending || isFailed || timeSec >= since),
  );
  return [...server.map((message) => withPicture(message, own.get(message.id))), ...missing].sort(
    (one, other) => placeOf(one) - placeOf(other),
  );
}

/** The history may have a sent picture without its address: the file is still here. */
function withPicture(
  message: MerchantChatMessage,
  local: MerchantChatMessage | undefined,
): MerchantChatMessage {
  if (message.msgType !== MESSAGE_TYPE.picture || message.imageUrl || !local) return message;
  const { imageUrl, localImageUri = imageUrl } = local;
  return { ...message, imageUrl, localImageUri };
}

/** What is being sent stands last, whatever the phone's clock says. */
function placeOf({ isPending, timeSec }: MerchantChatMessage): number {
  return isPending ? Number.POSITIVE_INFINITY : timeSec;
}
