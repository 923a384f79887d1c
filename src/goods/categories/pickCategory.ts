import type { GoodsTagGroup } from '../../api/goods/goods';
import { isNamedCategory } from '../../api/goods/goodsCatalogue';
import { showOptions } from '../../ui/actionSheet';
import { showTip } from '../../ui/dialogs';
import { filterVisibleGoodsTags } from '../hub/hubData';

/** Lets the merchant choose the category of a dish among those that customers see. */
export function pickCategory(
  categories: readonly GoodsTagGroup[],
  chosen: string | undefined,
  onPick: (tagCode: string) => void,
  withoutAny = '请先添加店内分类',
): void {
  const offered = filterVisibleGoodsTags(categories).filter(isNamedCategory);
  if (offered.length === 0) {
    showTip('提示', withoutAny);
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
