import type { GoodsTagGroup } from '../../api/goods/goods';
import { isNamedCategory, isWholeCatalogue } from '../../api/goods/goodsCatalogue';
import { showOptions } from '../../ui/actionSheet';
import { showTip } from '../../ui/dialogs';
import type { GoodsDesk } from '../goodsDesk';
import { filterVisibleGoodsTags } from '../hub/hubData';

/** The categories that a dish can be put in: those that customers see. */
export function offeredCategories(categories: readonly GoodsTagGroup[]): GoodsTagGroup[] {
  return filterVisibleGoodsTags(categories).filter(isNamedCategory);
}

interface Picking {
  title?: string;
  chosen?: string;
  onPick: (tagCode: string) => void;
  offeredIn?: typeof offeredCategories;
  /** What the merchant reads where there is none to choose, and where that leads them. */
  withoutAny?: string;
  onNone?: () => void;
}

/** A menu that was photographed can wait in categories that customers don't see yet. */
export const ALL_CATEGORIES: Partial<Picking> = {
  offeredIn: (categories) => categories.filter((category) => !isWholeCatalogue(category)),
  withoutAny: '暂无分类，请先到「商品管理 - 管理分类」创建',
};

/** Lets the merchant choose the category of a dish. */
export function pickCategory(
  menu: GoodsDesk['menu'],
  {
    title = '选择分类',
    chosen,
    onPick,
    offeredIn = offeredCategories,
    withoutAny = '请先添加店内分类',
    onNone,
  }: Picking,
): void {
  const { items, loading, failed } = menu.store.getState();
  const offered = offeredIn(items);
  // Who misses the one that a colleague has just made looks again.
  void menu.readCategories();
  if (offered.length === 0) {
    if (loading || failed) showTip('提示', '店内分类加载中，请稍后再选');
    else showTip('提示', withoutAny, onNone);
    return;
  }
  showOptions(
    title,
    offered.map(({ tagCode = '', tagName = '' }) => ({
      label: tagName.trim() || '未命名',
      isChosen: tagCode === chosen,
      onPress: () => onPick(tagCode),
    })),
  );
}
