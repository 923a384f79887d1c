import { createStore } from 'zustand/vanilla';
import type { GoodsListItem } from '../../api/goods/goods';
import { shopGoodBatchLaunch } from '../../api/goods/goodsEdit';
import { act } from '../../ui/act';
import { showTip } from '../../ui/dialogs';
import { withSku } from '../goodsState';
import { inTurn } from '../inTurn';
import type { Menu } from '../menu';

export type GoodsBatch = ReturnType<typeof createGoodsBatch>;

/** Several dishes, ticked one by one or all at once, that go on or off the shelf together. */
export function createGoodsBatch(menu: Menu) {
  const store = createStore<{ isOn: boolean; codes: ReadonlySet<string> }>(() => ({
    isOn: false,
    codes: new Set(),
  }));
  const choose = (codes: Iterable<string>) => store.setState({ codes: new Set(codes) });

  return {
    store,
    begin: () => store.setState({ isOn: true }),
    end,
    toggle,
    toggleAll,
    launch,
  };

  function end(): void {
    store.setState(store.getInitialState(), true);
  }

  function toggle(code: string): void {
    const codes = new Set(store.getState().codes);
    if (!codes.delete(code)) codes.add(code);
    choose(codes);
  }

  function toggleAll(goods: readonly GoodsListItem[]): void {
    choose(areAllChosen(goods, store.getState().codes) ? [] : codesOf(goods));
  }

  async function launch(display: 0 | 1): Promise<void> {
    const { codes } = store.getState();
    if (codes.size === 0) {
      showTip('', '请选择商品');
      return;
    }
    await act({
      on: BATCH,
      wanted: display,
      send: () =>
        inTurn(codes, () => shopGoodBatchLaunch([...codes].map((gdCode) => ({ gdCode, display })))),
      refused: '操作失败',
      verb: '商品',
      about: `批量${display ? '上架' : '下架'}`,
      onDone() {
        menu.changeGoods([...codes], withSku({ display }));
        menu.lookAgain();
        end();
      },
      onRefused: menu.reload,
    });
  }
}

/** Names the change for `useActing`. */
export const BATCH = 'goods batch';

export function areAllChosen(
  goods: readonly GoodsListItem[],
  chosen: ReadonlySet<string>,
): boolean {
  const codes = codesOf(goods);
  return codes.length > 0 && codes.every((code) => chosen.has(code));
}

function codesOf(goods: readonly GoodsListItem[]): string[] {
  return goods.flatMap(({ gdCode }) => gdCode ?? []);
}
