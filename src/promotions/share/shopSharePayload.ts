import { getShopShare, type ShopSharePayload } from '../../api/promotions/shopShare';
import type { ApiResult } from '../../net/answer';
import { shopChanged, takeShopTicket } from '../../session/appEvents';

const FRESH_MS = 300_000;

let kept: { payload: ShopSharePayload; fetchedAt: number } | undefined;
let prefetch: Promise<void> | undefined;

/** The card of the current shop. It is kept for a few minutes, so that a share need not wait for it. */
export async function loadShopSharePayloadForWeChat(): Promise<ApiResult<ShopSharePayload>> {
  const payload = freshPayload();
  if (payload) return { success: true, data: payload };
  const isSameShop = takeShopTicket();
  const answer = await getShopShare();
  if (answer.success && isSameShop()) kept = { payload: answer.data, fetchedAt: Date.now() };
  return answer;
}

/** For who shows a share button: the card is there before the button is pressed. */
export function prefetchShopSharePayload(): Promise<void> {
  prefetch ??= loadShopSharePayloadForWeChat().then(() => {
    prefetch = undefined;
  });
  return prefetch;
}

export function invalidateShopShareCache(): void {
  kept = undefined;
  prefetch = undefined;
}

// Nobody shares the card of the shop that they came from.
shopChanged.listen(invalidateShopShareCache);

function freshPayload(): ShopSharePayload | undefined {
  return kept && Date.now() - kept.fetchedAt < FRESH_MS ? kept.payload : undefined;
}
