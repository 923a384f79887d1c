import { createStore } from 'zustand/vanilla';
import type { GoodsListItem, GoodsTagGroup } from '../../api/goods/goods';
import { isWholeCatalogue, loadGoodsTagCategoriesForShop } from '../../api/goods/goodsCatalogue';
import type { ApiFailure } from '../../net/answer';
import { dedupeGoodsListByGdCode } from '../kit/goodsCodes';

interface PromotionMenuState {
  categories: readonly GoodsTagGroup[];
  /** Every dish once, those too that only a search found. */
  goods: readonly GoodsListItem[];
  /** In which catalogue they stand. */
  reqType: string;
  load?: 'loading' | 'failed';
  /** Why it did not come. */
  failure?: ApiFailure;
}

export type PromotionMenu = ReturnType<typeof createPromotionMenu>;

/** The dishes of the shop: one picks from them, and the picked ones are looked up there. */
export function createPromotionMenu() {
  const store = createStore<PromotionMenuState>(() => ({
    categories: [],
    goods: [],
    reqType: '0',
  }));
  const { getState, setState } = store;
  let running: Promise<void> | undefined;

  return {
    store,
    /** Brings it up to date. Who asks while it is on its way waits for the same answer. */
    load(): Promise<void> {
      running ??= read().finally(() => {
        running = undefined;
      });
      return running;
    },
    /** Keeps dishes that the menu itself does not list. */
    add: (found: readonly GoodsListItem[]) =>
      setState({ goods: dedupeGoodsListByGdCode([...getState().goods, ...found]) }),
  };

  async function read(): Promise<void> {
    setState({ load: 'loading' });
    const answer = await loadGoodsTagCategoriesForShop();
    if (!answer.success) {
      setState({ load: 'failed', failure: answer });
      return;
    }
    const groups = withLentPictures(answer.data);
    const categories = groups.filter((group) => !isWholeCatalogue(group));
    // Some dishes stand in no category.
    const listed = groups.flatMap(({ goodsList }) => goodsList);
    const goods = dedupeGoodsListByGdCode([...listed, ...getState().goods]);
    setState({ categories, goods, reqType: answer.reqType, load: undefined });
  }
}

/** A dish may stand in several categories, and in some of them without its picture. */
function withLentPictures(categories: readonly GoodsTagGroup[]): GoodsTagGroup[] {
  const pictures = new Map(
    categories
      .flatMap(({ goodsList }) => goodsList)
      .flatMap(({ gdCode, imageUrl }) => (imageUrl ? [[gdCode, imageUrl] as const] : [])),
  );
  return categories.map((category) => ({
    ...category,
    goodsList: category.goodsList.map((goods) => ({
      ...goods,
      imageUrl: goods.imageUrl ?? pictures.get(goods.gdCode),
    })),
  }));
}
