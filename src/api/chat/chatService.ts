import type { ApiResult } from '../../net/answer';
import { APP_SHORT_VERSION } from '../../net/envelope';
import { askAsMerchant, type MerchantRequest } from '../../net/merchantRequest';

type ChatRequest = Pick<MerchantRequest, 'path' | 'method' | 'query' | 'body'>;

/** Asks the platform's chat service in the name of the open shop. */
export function askChatService(
  compose: ChatRequest | ((merchantId: string) => ChatRequest),
): Promise<ApiResult> {
  return askAsMerchant(
    ({ token, merchantId }) => {
      const { query, ...request } = typeof compose === 'function' ? compose(merchantId) : compose;
      return {
        ...request,
        service: 'im_logic',
        headers: { 'Content-Type': 'application/json', token, tk: token },
        query: { appplt: 'aph', appver: APP_SHORT_VERSION, ...query },
      };
    },
    ({ resultCode }) => resultCode,
  );
}
