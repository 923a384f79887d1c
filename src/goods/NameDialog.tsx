import { useState } from 'react';
import type { GoodsListItem } from '../api/goods/goods';
import { changeGoodsStatus } from '../api/goods/goodsEdit';
import { act } from '../ui/act';
import { showTip } from '../ui/dialogs';
import { DialogInput } from '../ui/layers/DialogInput';
import { FormDialog } from '../ui/layers/FormDialog';

interface NameDialogProps {
  goods: GoodsListItem;
  onClose: () => void;
  reload: () => unknown;
}

/** Gives a dish another name. Open while it is drawn. */
export function NameDialog({ goods, onClose, reload }: NameDialogProps) {
  const [typed, setTyped] = useState(goods.gdName ?? '');

  function save(): boolean | Promise<boolean> {
    const name = typed.trim();
    // The service renames a dish by any of its specifications.
    const skuCode = goods.skuList.find((sku) => sku.skuCode)?.skuCode;
    if (!name || !skuCode) {
      showTip('', name ? '商品数据异常' : '请输入商品名称');
      return false;
    }
    return act({
      on: `name of ${skuCode}`,
      send: () => changeGoodsStatus([{ skuCode, name }]),
      done: '修改成功',
      refused: '修改失败',
      reload,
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
