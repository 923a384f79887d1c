import { refGoodsForLine } from '../kit/goodsCodes';
import { linePictures, type TimePromoGoodsLine } from './goodsLine';
import { timePromoFetchRemoteGoodsForGd } from './remoteGoods';
import type { TimePromoFormModel } from './timePromoForm';

/**
 * Looks elsewhere for the pictures that neither the promotion nor the menu has. The returned function
 * stops it. One dish after the other and each only once: what the merchant does meanwhile goes first,
 * and many dishes have no picture at all.
 */
export function recoverPictures(
  { store, menu }: TimePromoFormModel,
  shopSource: string,
): () => void {
  const asked = new Set<string>();
  let isWanted = true;
  let isLooking = false;
  const stopListening = store.subscribe(({ lines }, before) => {
    if (lines !== before.lines && !isLooking) void look();
  });
  return () => {
    isWanted = false;
    stopListening();
  };

  async function look(): Promise<void> {
    isLooking = true;
    for (let line = nextLine(); line && isWanted; line = nextLine()) {
      const { gdCode, displayNameHint } = line;
      asked.add(gdCode);
      const found = await timePromoFetchRemoteGoodsForGd(gdCode, {
        shopSource,
        name: displayNameHint,
      });
      if (found) {
        const { lines } = store.getState();
        const thumbnailRawFromApi = found.imageUrl;
        store.setState({
          lines: lines.map((each) =>
            each.gdCode === gdCode ? { ...each, thumbnailRawFromApi } : each,
          ),
        });
      }
    }
    isLooking = false;
  }

  function nextLine(): TimePromoGoodsLine | undefined {
    const { goods } = menu.store.getState();
    return store
      .getState()
      .lines.find(
        (line) =>
          !asked.has(line.gdCode) &&
          !linePictures(line, refGoodsForLine(goods, line)).some(Boolean),
      );
  }
}
