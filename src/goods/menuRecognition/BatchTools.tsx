import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import type { MenuRecognitionDetail } from '../../api/goods/menuRecognition';
import { useActing } from '../../records/underWay';
import { Button } from '../../ui/Button';
import { showTip } from '../../ui/dialogs';
import { CARD, INK, SPACE, TEXT, TOUCH } from '../../ui/palette';
import { typedAmount, typedCount } from '../../util/typed';
import { wording } from '../../util/wording';
import { ALL_CATEGORIES, pickCategory } from '../categories/pickCategory';
import type { GoodsDesk } from '../goodsDesk';
import { MOST_STOCK } from '../goodsState';
import { AmountDialog } from './AmountDialog';
import { CheckMark } from './CheckMark';
import { CHOOSING, menuOn } from './dishChanges';
import type { MenuReader } from './menuReader';
import { chosenDishes, waitingDishes } from './readMenu';

interface BatchToolsProps {
  desk: GoodsDesk;
  reader: MenuReader;
  job: MenuRecognitionDetail;
}

/** Ticks all dishes, and changes the ticked ones at once. */
export function BatchTools({ desk, reader, job }: BatchToolsProps) {
  const chosen = chosenDishes(job).length;
  const areAll = chosen === waitingDishes(job).length;
  const isChoosing = useActing(CHOOSING) !== undefined;
  const isBusy = useActing(menuOn(job.recognitionNo)) !== undefined;
  const defaultStock = useStore(reader.store, (state) => state.stock);
  const [asked, setAsked] = useState<'price' | 'stock'>();
  /** Stays when the dialog is closed: one may have to tick the dishes first. */
  const [price, setPrice] = useState('');
  const [stock, setStock] = useState('');

  function hasChosen(what: string): boolean {
    if (chosen === 0) showTip('提示', `请先勾选要改${what}的商品`);
    return chosen > 0;
  }

  async function changePrice(): Promise<boolean> {
    const salePrice = typedAmount(price);
    if (!salePrice) {
      showTip('提示', '请输入合法价格');
      return false;
    }
    if (!hasChosen('价')) return false;
    const isDone = await reader.changeChosen({ salePrice }, '批量改价失败');
    if (isDone) setPrice('');
    return isDone;
  }

  async function changeStock(): Promise<boolean> {
    const count = typedCount(stock);
    if (count === undefined || count > MOST_STOCK) {
      showTip('提示', /\d/.test(stock) ? '库存请输入 0～99999 的整数' : '请输入库存数量');
      return false;
    }
    if (!hasChosen('库存')) return false;
    const isDone = await reader.changeChosen({ stock: count }, '批量改库存失败');
    if (isDone) showTip('', `已同步勾选商品的库存为 ${count}；批量上架默认库存已设为 ${count}`);
    return isDone;
  }

  function changeCategory(): void {
    if (!hasChosen('分类')) return;
    const pick = (tagCode: string) => void reader.changeChosen({ tagCode }, '批量分类失败');
    pickCategory(desk.menu, { title: '批量选择分类', onPick: pick, ...ALL_CATEGORIES });
  }

  function askStock(): void {
    setStock(String(defaultStock));
    setAsked('stock');
  }

  const tool = (label: string, onPress: () => void) => (
    <Button
      look="soft"
      size="small"
      label={label}
      disabled={isBusy}
      onPress={onPress}
      style={styles.tool}
    />
  );

  return (
    <View style={styles.card}>
      <Pressable
        accessibilityRole="checkbox"
        accessibilityState={{ checked: areAll, busy: isChoosing }}
        disabled={isChoosing}
        onPress={reader.toggleAll}
        style={styles.all}
      >
        <CheckMark isChecked={areAll} isBusy={isChoosing} />
        <Text style={styles.text}>全选（已选 {chosen}）</Text>
      </Pressable>
      <View style={styles.tools}>
        {tool('批量改价', () => setAsked('price'))}
        {tool('批量分类', changeCategory)}
        {tool('批量改库存', askStock)}
      </View>
      {asked === 'price' && (
        <AmountDialog
          title="批量改价"
          text="将应用于已勾选的商品"
          placeholder="统一售价，如 12.00"
          keyboardType="decimal-pad"
          value={price}
          onChangeText={setPrice}
          onOk={changePrice}
          onClose={() => setAsked(undefined)}
        />
      )}
      {asked === 'stock' && (
        <AmountDialog
          title="批量改库存"
          text={STOCK_TEXT}
          placeholder="如 100"
          keyboardType="number-pad"
          value={stock}
          onChangeText={setStock}
          onOk={changeStock}
          onClose={() => setAsked(undefined)}
        />
      )}
    </View>
  );
}

const STOCK_TEXT = wording(
  '对当前已勾选的商品调用批量修改接口写入库存（0～99999），并同步为本次「批量上架」的默认库存；上架后可在商品管理细调',
  '已勾选的商品都改为该库存（0～99999），批量上架时也按它填写；上架后可在「商品管理」中调整',
);

const styles = StyleSheet.create({
  card: { ...CARD, paddingHorizontal: SPACE.m, paddingBottom: SPACE.s },
  all: { minHeight: TOUCH, flexDirection: 'row', alignItems: 'center', gap: SPACE.s },
  text: { color: INK.text, fontSize: TEXT.body },
  tools: { flexDirection: 'row', gap: SPACE.s },
  tool: { flexGrow: 1 },
});
