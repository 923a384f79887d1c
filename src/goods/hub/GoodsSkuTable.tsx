import { StyleSheet, Text, View } from 'react-native';
import type { GoodsListItem } from '../../api/goods/goods';
import { INK, SHADE, SPACE, TEXT } from '../../ui/palette';
import { textOf } from '../../util/text';
import { goodsSaleStateOf, SALE_STATE_MARKS, settlePriceOf, shortAmount } from '../goodsState';

interface GoodsSkuTableProps {
  goods: GoodsListItem;
  isManager: boolean;
  /** Leaves out the decimals that a price doesn't need. */
  isShort?: boolean;
}

/** The specifications of a dish, each with its price and state. */
export function GoodsSkuTable({ goods, isManager, isShort }: GoodsSkuTableProps) {
  return (
    <View style={styles.table}>
      {goods.skuList.map((sku, index) => {
        const { word, color } = SALE_STATE_MARKS[goodsSaleStateOf(sku)];
        const salePrice = sku.salePrice ?? sku.settlePrice ?? 0;
        const price = isManager
          ? `¥ ${shortAmount(settlePriceOf(sku))}`
          : `￥${isShort ? shortAmount(salePrice) : salePrice}`;
        return (
          <View key={sku.skuCode ?? index} style={styles.row}>
            <Text style={styles.cell}>
              {textOf(sku.specification).trim() || `规格${index + 1}`}
            </Text>
            <Text style={[styles.cell, styles.price]}>{price}</Text>
            <Text style={[styles.cell, styles.state, { color }]}>{word}</Text>
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  table: {
    marginTop: SPACE.s,
    paddingHorizontal: SPACE.s,
    paddingVertical: SPACE.xs,
    borderRadius: 6,
    backgroundColor: SHADE.ground,
  },
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 26 },
  cell: { flex: 1, fontSize: TEXT.small, color: INK.text },
  price: { textAlign: 'center' },
  state: { fontWeight: '600', textAlign: 'right' },
});
