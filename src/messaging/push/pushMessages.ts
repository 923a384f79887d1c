import { syncMerchantMessageDeliveryStatus } from '../../api/push/notices';
import { filledText, recordReader, trimmedText } from '../../api/read';
import { type ApiRecord, asApiRecord } from '../../api/values';
import { parseHttpJsonBody } from '../../net/answer';
import { ordersChanged, refundTold } from '../../session/appEvents';
import { requestMerchantImConversationsRefresh } from '../../session/messagingRoutines';
import { showTip } from '../../ui/dialogs';
import { presentInAppWebView } from '../../ui/webPages/webPages';
import { isRemoteHttpUrl } from '../../util/text';

/** Confirms a push message and does what it is for. */
export function handleMerchantRemoteNotificationData(message: unknown): void {
  const { eventId, traceId, merchantId, type, url, title } = readMessage(
    normalizeMerchantPushPayload(message),
  );
  if (eventId) {
    void syncMerchantMessageDeliveryStatus({ eventId, status: 'DELIVERED', traceId, merchantId });
  }
  switch (type) {
    case ORDERS_OR_CHATS_CHANGED:
      ordersChanged.emit();
      requestMerchantImConversationsRefresh();
      break;
    case REFUND_REQUESTED:
      tellOfRefund();
      ordersChanged.emit();
      break;
    case PAGE:
      // Anything else, as a script, would run with the rights of the page view.
      if (url && isRemoteHttpUrl(url)) presentInAppWebView(url, title);
      break;
  }
}

const ORDERS_OR_CHATS_CHANGED = '500081';
const REFUND_REQUESTED = '500080';
const PAGE = '1022';

const readMessage = recordReader({
  eventId: filledText('eventId'),
  traceId: filledText('traceId'),
  merchantId: filledText('merchantId'),
  type: trimmedText('type', 'Type', 'msgType'),
  url: filledText('url', 'link', 'h5_url'),
  title: filledText('title', 'custitle', 'page_title'),
});

/** Push kits wrap a message in `data`, at times as text, and in `payload`: the innermost wins. */
export function normalizeMerchantPushPayload(message: unknown): ApiRecord {
  const outer = asApiRecord(message);
  const { data } = outer;
  const parsed = typeof data === 'string' ? parseHttpJsonBody(data) : undefined;
  const inner = { ...outer, ...asApiRecord(parsed ? parsed.ok && parsed.json : data) };
  return { ...inner, ...asApiRecord(inner.payload) };
}

let isRefundTold = false;

/** One tip says it, however many refunds are asked for until it is read. */
function tellOfRefund(): void {
  if (isRefundTold) return;
  isRefundTold = true;
  refundTold.emit();
  showTip('提示', '【退款申请】您有一条退款申请，请及时查看小票', () => {
    isRefundTold = false;
  });
}
