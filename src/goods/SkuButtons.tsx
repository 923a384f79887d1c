import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { GoodsListItem, GoodsSku } from '../api/goods/goods';
import { changeGoodsStatus, type GoodsStatusChange } from '../api/goods/goodsEdit';
import { wasSeen } from '../net/answer';
import { useActing } from '../records/underWay';
import { act } from '../ui/act';
import { Button } from '../ui/Button';
import { useRowDialog } from '../ui/lists/PlainList';
import { SPACE } from '../ui/palette';
import type { GoodsDesk } from './goodsDesk';
import { type GoodsSaleState, goodsSaleStateOf, withSku } from './goodsState';
import { inTurn } from './inTurn';
import { StockDialog } from './StockDialog';

interface SkuButtonsProps {
  desk: GoodsDesk;
  goods: GoodsListItem;
  sku: GoodsSku;
  /** Begins what is spoken of each button: "商品 米饭". */
  label: string;
  /** Each state is set by a button of its own. */
  isManager: boolean;
  /** As in `StockDialog`. */
  unlimitedStock?: number;
  /** Stands in front of the others. */
  children?: ReactNode;
}

type SkuStates = Pick<GoodsStatusChange, 'display' | 'saleStatus'>;

/** Sets the stock of a specification, and puts it on sale or takes it off. */
export function SkuButtons({
  desk,
  goods,
  sku,
  label,
  isManager,
  unlimitedStock,
  children,
}: SkuButtonsProps) {
  const openDialog = useRowDialog();
  const { gdCode = '' } = goods;
  const { skuCode } = sku;
  const acting = useActing(stateOf(skuCode));
  const state = goodsSaleStateOf(sku);
  if (!skuCode) return null;

  const stateButton = (text: string, meant: GoodsSaleState, change: SkuStates, spoken = text) => (
    <Button
      size="small"
      look={state === meant ? 'filled' : 'outlined'}
      label={text}
      accessibilityLabel={`${label} ${spoken}`}
      isChosen={isManager ? state === meant : undefined}
      busy={acting === text}
      disabled={acting !== undefined && acting !== text}
      onPress={() =>
        act({
          on: stateOf(skuCode),
          wanted: text,
          turnsButton: !isManager,
          send: () => inTurn([gdCode], () => changeGoodsStatus([{ skuCode, ...change }])),
          refused: '操作失败',
          verb: spoken,
          // Who is told to try again would put it back on sale.
          wasDone: async () =>
            wasSeen(await desk.readGoods(gdCode), ({ skuList }) => {
              const saved = skuList.find((each) => each.skuCode === skuCode);
              return (
                !!saved && goodsSaleStateOf({ ...saved, ...change }) === goodsSaleStateOf(saved)
              );
            }),
          about: label,
          onDone: () => desk.goodsChanged(gdCode, withSku(change, skuCode)),
          onRefused: () => desk.readGoods(gdCode),
        })
      }
      // Where there is no room beside the others, it does not become the largest of them.
      style={text === '下架' && isManager ? undefined : styles.button}
    />
  );
  const stockText = isManager ? '编辑库存' : '库存';

  return (
    <View style={styles.row}>
      {children}
      <Button
        size="small"
        look="outlined"
        label={stockText}
        accessibilityLabel={`${label} ${stockText}`}
        onPress={() =>
          openDialog(
            <StockDialog
              desk={desk}
              goods={goods}
              sku={sku}
              label={label}
              unlimitedStock={unlimitedStock}
              onClose={() => openDialog()}
            />,
          )
        }
        style={styles.button}
      />
      {isManager ? (
        <>
          {state === 'isOffSale'
            ? stateButton('上架', 'isNormal', ON_SALE)
            : stateButton('正常', 'isNormal', ON_SALE, '设为正常售卖')}
          {stateButton('售完', 'isSoldOut', { display: 1, saleStatus: 0 }, '设为售完')}
          {stateButton('下架', 'isOffSale', { display: 0 })}
        </>
      ) : state === 'isOffSale' ? (
        stateButton('上架', 'isOffSale', { display: 1 })
      ) : (
        stateButton('下架', 'isOffSale', { display: 0 })
      )}
    </View>
  );
}

const ON_SALE: SkuStates = { display: 1, saleStatus: 1 };

/** Names the change for `useActing`. */
function stateOf(skuCode?: string): string {
  return `state of ${skuCode}`;
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: SPACE.xs },
  button: { flexGrow: 1 },
});
