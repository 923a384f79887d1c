import { createEvent } from '../../platform/eventBus';

/** Somebody wants to see the message center. */
export const messageCenterCalled =
  createEvent<[options: MessageCenterOpenOptions]>('qivOpenMessageCenter');
export const messageCenterClosed = createEvent('qivMessageCenterClosed');

export interface MessageCenterOpenOptions {
  initialTab?: 'chat' | 'notice';
  /** Opens the conversation about this order. */
  orderId?: string;
}

/** Shows the message center, wherever the merchant is; `MessageCenterHost` draws it. */
export function openMessageCenter(options: MessageCenterOpenOptions = {}): void {
  messageCenterCalled.emit(options);
}
