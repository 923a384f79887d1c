import type { GoodsListItem } from '../api/goods/goods';
import { changeGoodsStatus } from '../api/goods/goodsEdit';
import { act } from '../ui/act';
import { showTip } from '../ui/dialogs';
import { useTyped } from '../ui/forms/useTyped';
import { DialogInput } from '../ui/layers/DialogInput';
import { FormDialog } from '../ui/layers/FormDialog';
import type { GoodsDesk } from './goodsDesk';
import { inTurn } from './inTurn';
import { useNewestGoods } from './useGoodsDesk';

interface NameDialogProps {
  desk: GoodsDesk;
  goods: GoodsListItem;
  onClose: () => void;
}

/** Gives a dish another name. Open while it is drawn. */
export function NameDialog({ desk, goods, onClose }: NameDialogProps) {
  const { gdCode = '', gdName = '' } = useNewestGoods(desk, goods);
  const readGoods = () => desk.readGoods(gdCode);
  const [typed, setTyped, isTouched] = useTyped(gdName, readGoods);

  function save(): boolean | Promise<boolean> {
    if (!isTouched) return true;
    const name = typed.trim();
    // The service renames a dish by any of its specifications.
    const skuCode = goods.skuList.find((sku) => sku.skuCode)?.skuCode;
    if (!name || !skuCode) {
      showTip('', name ? '商品数据异常' : '请输入商品名称');
      return false;
    }
    return act({
      on: `name of ${skuCode}`,
      send: () => inTurn([gdCode], () => changeGoodsStatus([{ skuCode, name }])),
      done: '修改成功',
      refused: '修改失败',
      about: `商品「${name}」`,
      onDone: () => desk.goodsChanged(gdCode, (dish) => ({ ...dish, gdName: name })),
      onRefused: readGoods,
    });
  }

  return (
    <FormDialog title="编辑商品名称" onOk={save} onClose={onClose}>
      <DialogInput
        accessibilityLabel="商品名称"
        accessibilityHint="最多20个字"
        placeholder="请输入商品名称，限20字"
        maxLength={20}
        value={typed}
        onChangeText={setTyped}
      />
    </FormDialog>
  );
}
