import type { StoreApi } from 'zustand/vanilla';
import { isNamedCategory } from '../../api/goods/goodsCatalogue';
import { shopTagAdd, shopTagDelete, shopTagModify } from '../../api/goods/goodsCategories';
import type { ActionResult } from '../../api/outcome';
import { wasSeen } from '../../net/answer';
import { createNewcomers, rowsOnShow } from '../../records/newcomers';
import { createWholeList } from '../../records/wholeList';
import { act } from '../../ui/act';
import { showCustomConfirm } from '../../ui/dialogs';
import { isGoodsTagHidden, loadManageCategoryRows, type ManagedCategory } from '../hub/hubData';
import { buildTagReorderRequest } from '../sort/reorderRequest';

export type Categories = ReturnType<typeof createCategories>;

export const managedKey = ({ tagCode = '', tagName = '' }: ManagedCategory) => tagCode || tagName;

/** Names what happens to a category, for `useActing`. */
export const categoryOn = (tagCode?: string, name = '') => `category ${tagCode ?? `new ${name}`}`;

/** The categories of the menu, hidden ones too, and what the merchant does to them. */
export function createCategories(
  account: Pick<StoreApi<{ requestType: string }>, 'getState'>,
  onChanged: () => void,
) {
  const load = () => loadManageCategoryRows(account.getState().requestType);
  const rows = createWholeList({
    load,
    keyOf: managedKey,
    isShown: isNamedCategory,
    failed: '分类加载失败',
  });

  return { rows, toggle, remove, save, move };

  function reload(): void {
    void rows.reload();
    onChanged();
  }

  /** Hides a category from the customers, or shows it to them. */
  function toggle(category: ManagedCategory): void {
    const { tagCode = '' } = category;
    const isHidden = isGoodsTagHidden(category);
    const display = isHidden ? '1' : '0';
    void act({
      on: categoryOn(tagCode),
      turnsButton: true,
      send: () => shopTagModify({ tagCode, display }),
      refused: '操作失败',
      verb: isHidden ? '显示' : '隐藏',
      about: `分类「${category.tagName}」`,
      // Who is told to try again would turn it back.
      wanted: display,
      wasDone: async () =>
        wasSeen(await load(), (known) =>
          known.some((row) => row.tagCode === tagCode && isGoodsTagHidden(row) === !isHidden),
        ),
      onDone: () => rows.change(managedKey(category), (row) => ({ ...row, display })),
      reload,
    });
  }

  function remove({ tagCode = '', tagName = '' }: ManagedCategory): void {
    showCustomConfirm('删除分类', `确定删除分类「${tagName}」？`, '取消', '删除', () =>
      act({
        on: categoryOn(tagCode),
        wanted: 'delete',
        send: () => shopTagDelete(tagCode),
        refused: '删除失败',
        about: `分类「${tagName}」`,
        reload,
      }),
    );
  }

  /** Renames a category; without a code, a new one gets the name. */
  async function save(
    { tagCode, businessType }: { tagCode?: string; businessType: string },
    typed: string,
  ): Promise<boolean> {
    const tagName = typed.trim();
    return act({
      on: categoryOn(tagCode, tagName),
      fault: tagName ? undefined : '请输入分类名称',
      ...(tagCode
        ? { send: () => shopTagModify({ tagCode, tagName }) }
        : addOnce({ tagName, businessType })),
      refused: tagCode ? '保存失败' : '添加失败',
      about: `分类「${tagName}」`,
      onDone: () => tagCode && rows.change(tagCode, (row) => ({ ...row, tagName })),
      reload,
    });
  }

  /** For `act`: sent again after a lost answer, a category would be refused for its own name. */
  function addOnce(category: { tagName: string; businessType: string }) {
    const newcomers = createNewcomers(load, managedKey, () => rowsOnShow(rows));
    return {
      send: () => newcomers.sendAfterLook<ActionResult>(() => shopTagAdd(category)),
      async wasMade() {
        const found = await newcomers.find(({ tagName }) => tagName === category.tagName);
        return found && true;
      },
    };
  }

  async function move(
    shown: readonly ManagedCategory[],
    from: number,
    to: number,
  ): Promise<boolean> {
    const codes = shown.map(({ tagCode }) => tagCode);
    const request = buildTagReorderRequest(codes, from, to);
    if (!request) return false;
    return act({
      on: 'order of categories',
      send: () => shopTagModify(request),
      refused: '排序失败',
      reload,
    });
  }
}
