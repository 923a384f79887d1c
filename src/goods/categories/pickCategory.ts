import type { GoodsTagGroup } from '../../api/goods/goods';
import { isNamedCategory } from '../../api/goods/goodsCatalogue';
import { showOptions } from '../../ui/actionSheet';
import { showTip } from '../../ui/dialogs';
import type { GoodsDesk } from '../goodsDesk';
import { filterVisibleGoodsTags } from '../hub/hubData';

/** The categories that a dish can be put in: those that customers see. */
export function offeredCategories(categories: readonly GoodsTagGroup[]): GoodsTagGroup[] {
  return filterVisibleGoodsTags(categories).filter(isNamedCategory);
}

/** Lets the merchant choose the category of a dish. */
export function pickCategory(
  menu: GoodsDesk['menu'],
  chosen: string | undefined,
  onPick: (tagCode: string) => void,
  withoutAny = '请先添加店内分类',
): void {
  const { items, loading, failed } = menu.store.getState();
  const offered = offeredCategories(items);
  if (offered.length === 0) {
    if (failed) void menu.reload();
    showTip('提示', loading || failed ? '店内分类加载中，请稍后再选' : withoutAny);
    return;
  }
  showOptions(
    '选择分类',
    offered.map(({ tagCode = '', tagName = '' }) => ({
      label: tagName,
      isChosen: tagCode === chosen,
      onPress: () => onPick(tagCode),
    })),
  );
}
