import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { GoodsListItem, GoodsSku } from '../api/goods/goods';
import { INK, TEXT } from '../ui/palette';
import { stockText } from './goodsState';

interface SalesAndStockProps {
  goods: GoodsListItem;
  sku?: GoodsSku;
  /** Stands before the sales. */
  children?: ReactNode;
}

/** "销量 12 | 库存 999+". Where there is no room for both, the stock stands below in one piece. */
export function SalesAndStock({ goods: { saleNum = 0 }, sku, children }: SalesAndStockProps) {
  return (
    <View style={styles.line}>
      <Text style={styles.text}>
        {children}销量 {saleNum} |
      </Text>
      <Text style={styles.text}>库存 {stockText(sku)}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 4, marginTop: 2 },
  text: { fontSize: TEXT.small, color: INK.secondary },
});
