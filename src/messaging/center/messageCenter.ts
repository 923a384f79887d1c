import { emitEvent } from '../../platform/eventBus';

export const EVT_OPEN_MESSAGE_CENTER = 'qivOpenMessageCenter';
export const EVT_MESSAGE_CENTER_CLOSED = 'qivMessageCenterClosed';

export interface MessageCenterOpenOptions {
  initialTab?: 'chat' | 'notice';
  /** Opens the conversation about this order. */
  orderId?: string;
}

/** Shows the message center, wherever the merchant is; `MessageCenterHost` draws it. */
export function openMessageCenter(options: MessageCenterOpenOptions = {}): void {
  emitEvent(EVT_OPEN_MESSAGE_CENTER, options);
}
