import { createStore } from 'zustand/vanilla';
import { fetchShopPictureRecommend, type ShopPictureItem } from '../../api/goods/goodsPictures';
import { showRefusal, showTip } from '../../ui/dialogs';
import { createLatest } from '../../util/latest';

export interface PictureSuggestionsState {
  isLoading: boolean;
  images: readonly ShopPictureItem[];
  /** What they were found for. Missing until the library has answered. */
  queriedName?: string;
  /** How many there are besides those shown. */
  matchCount: number;
}

const MOST_SHOWN = 4;
/** Nobody looks while the name is still being typed. */
const TYPING_MS = 700;

/** Pictures of the platform's library that suit the name of a new dish. */
export function createPictureSuggestions() {
  const store = createStore<PictureSuggestionsState>(() => ({
    isLoading: false,
    images: [],
    matchCount: 0,
  }));
  const searches = createLatest();
  let typing: ReturnType<typeof setTimeout> | undefined;

  return { store, nameChanged, searchNow, stop };

  function nameChanged(name: string): void {
    clearTimeout(typing);
    if (name.trim().length < 2) return;
    typing = setTimeout(() => void search(name.trim()), TYPING_MS);
  }

  /** The merchant asks for it, and hears why there is nothing. */
  async function searchNow(typed: string): Promise<void> {
    clearTimeout(typing);
    const name = typed.trim();
    if (!name) {
      showTip('提示', '请先输入商品名称');
      return;
    }
    const failure = await search(name);
    if (failure) showRefusal('匹配失败', failure);
  }

  /** Returns why it failed, if it did. */
  async function search(name: string): Promise<string | undefined> {
    const isNewest = searches.take();
    store.setState({ isLoading: true });
    const { data, message } = await fetchShopPictureRecommend({ gdName: name, limit: MOST_SHOWN });
    if (!isNewest()) return undefined;
    store.setState({
      isLoading: false,
      images: data?.images.slice(0, MOST_SHOWN) ?? [],
      queriedName: data && (data.gdName || name),
      matchCount: data?.matchCount ?? 0,
    });
    return message;
  }

  function stop(): void {
    clearTimeout(typing);
    searches.drop();
  }
}
