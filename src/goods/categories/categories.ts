import type { StoreApi } from 'zustand/vanilla';
import type { GoodsTagGroup } from '../../api/goods/goods';
import { shopTagAdd, shopTagDelete, shopTagModify } from '../../api/goods/goodsCategories';
import type { ActionResult } from '../../api/outcome';
import { wasSeen } from '../../net/answer';
import { createNewcomers } from '../../records/newcomers';
import { act } from '../../ui/act';
import { showRemoval } from '../../ui/dialogs';
import { isGoodsTagHidden, loadManageCategoryRows } from '../hub/hubData';
import { type Menu, menuKey } from '../menu';
import { buildTagReorderRequest } from '../sort/reorderRequest';

export type Categories = ReturnType<typeof createCategories>;

/** Names what happens to a category, for `useActing`. */
export const categoryOn = (tagCode?: string, name = '') => `category ${tagCode ?? `new ${name}`}`;

/** The categories of the menu, hidden ones too, and what the merchant does to them. */
export function createCategories(
  account: Pick<StoreApi<{ requestType: string }>, 'getState'>,
  menu: Menu,
) {
  const load = () => loadManageCategoryRows(account.getState().requestType);

  return { toggle, remove, save, move };

  /** Hides a category from the customers, or shows it to them. */
  function toggle(category: GoodsTagGroup): void {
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
      onDone: () => menu.change(menuKey(category), (row) => ({ ...row, display })),
      onRefused: () => menu.readCategories(),
    });
  }

  function remove({ tagCode = '', tagName = '' }: GoodsTagGroup): void {
    showRemoval('删除分类', `确定删除分类「${tagName}」？`, '删除', () =>
      act({
        on: categoryOn(tagCode),
        wanted: 'delete',
        send: () => shopTagDelete(tagCode),
        refused: '删除失败',
        about: `分类「${tagName}」`,
        onDone: () => menu.remove(menuKey({ tagCode, tagName })),
        onRefused: () => menu.readCategories(),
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
      onDone: () =>
        tagCode
          ? menu.change(tagCode, (row) => ({ ...row, tagName }))
          : void menu.readCategories(tagName),
      onRefused: () => menu.readCategories(),
    });
  }

  /** For `act`: sent again after a lost answer, a category would be refused for its own name. */
  function addOnce(category: { tagName: string; businessType: string }) {
    const newcomers = createNewcomers(load, menuKey);
    return {
      send: () => newcomers.sendAfterLook<ActionResult>(() => shopTagAdd(category)),
      async wasMade() {
        const found = await newcomers.find(({ tagName }) => tagName === category.tagName);
        return found && true;
      },
    };
  }

  async function move(shown: readonly GoodsTagGroup[], from: number, to: number): Promise<boolean> {
    const codes = shown.map(({ tagCode }) => tagCode);
    const request = buildTagReorderRequest(codes, from, to);
    if (!request) return false;
    return act({
      on: 'order of categories',
      send: () => shopTagModify(request),
      refused: '排序失败',
      reload: () => menu.readCategories(),
    });
  }
}
