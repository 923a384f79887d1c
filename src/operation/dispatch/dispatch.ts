import { increaseGoodsList, type PurchaseGoodsItem } from '../../api/goods/goods';
import { isCode } from '../../api/goods/goodsCode';
import { changeGoodsStatus } from '../../api/goods/goodsEdit';
import { wasSeen } from '../../net/answer';
import { createWholeList } from '../../records/wholeList';
import { act } from '../../ui/act';
import { showConfirm } from '../../ui/dialogs';

export type Dispatch = ReturnType<typeof createDispatch>;

const supplyKey = ({ skuCode, gdCode, gdName = '' }: PurchaseGoodsItem) =>
  skuCode ?? gdCode ?? gdName;

export const isOnShelf = ({ display }: PurchaseGoodsItem) => display === 1;

/** Names the switch of one of the goods, for `useActing`. */
export const supplyOn = (goods: PurchaseGoodsItem) => `supply ${supplyKey(goods)}`;

/** What the platform supplies to the shop, and whether it stands on the shop's shelf. */
export function createDispatch() {
  const rows = createWholeList({
    load: () => increaseGoodsList(),
    keyOf: supplyKey,
    failed: '派发商品加载失败',
  });

  return { rows, toggle };

  function toggle(goods: PurchaseGoodsItem): void {
    const word = isOnShelf(goods) ? '下架' : '上架';
    const display = isOnShelf(goods) ? 0 : 1;
    const { skuCode, gdCode } = goods;
    showConfirm('', `要修改状态为"${word}"吗？`, () =>
      act({
        on: supplyOn(goods),
        send: () => changeGoodsStatus([{ skuCode: [skuCode, gdCode].find(isCode), display }]),
        wanted: display,
        // Who is told to try again would turn it back.
        wasDone: async () =>
          wasSeen(await increaseGoodsList(), (known) =>
            known.some((row) => supplyKey(row) === supplyKey(goods) && row.display === display),
          ),
        refused: '修改状态失败',
        about: `派发商品「${goods.gdName}」`,
        onDone: () => rows.change(supplyKey(goods), (row) => ({ ...row, display })),
        reload: rows.reload,
      }),
    );
  }
}
