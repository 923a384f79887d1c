import { type AccountInfo, shownOfShop } from '../../api/accounts/accountInfo';
import { getShopShare, type ShopSharePayload } from '../../api/promotions/shopShare';
import type { ApiResult } from '../../net/answer';
import { listenToNewOwner } from '../../session/appEvents';
import { account } from '../../shop/account';
import { createLatest } from '../../util/latest';

const FRESH_MS = 300_000;

let kept: { payload: ShopSharePayload; fetchedAt: number } | undefined;
let prefetch: Promise<void> | undefined;
const cards = createLatest();

/** The card of the current shop. It is kept for a few minutes, so that a share need not wait for it. */
export async function loadShopSharePayloadForWeChat(): Promise<ApiResult<ShopSharePayload>> {
  const payload = freshPayload();
  if (payload) return { success: true, data: payload };
  const isUpToDate = cards.watch();
  const answer = await getShopShare();
  if (answer.success && isUpToDate()) kept = { payload: answer.data, fetchedAt: Date.now() };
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
  cards.drop();
  kept = undefined;
  prefetch = undefined;
}

// Nobody shares the card of the shop that they came from, nor one with the name that the shop had before.
listenToNewOwner(invalidateShopShareCache);
account.store.subscribe(({ data: shop }, { data: before }) => {
  if (shop && before && faceOf(shop) !== faceOf(before)) invalidateShopShareCache();
});

/** What a card shows of the shop. */
function faceOf(shop: AccountInfo): string {
  const names = ['shop_name', 'introduction', 'pic'] as const;
  return names.map((name) => shownOfShop(shop, name)).join('\n');
}

function freshPayload(): ShopSharePayload | undefined {
  return kept && Date.now() - kept.fetchedAt < FRESH_MS ? kept.payload : undefined;
}
