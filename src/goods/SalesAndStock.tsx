import type { ReactNode } from 'react';
import type { GoodsListItem, GoodsSku } from '../api/goods/goods';
import { Fact, FactRow } from '../ui/FactRow';
import { stockText } from './goodsState';

interface SalesAndStockProps {
  goods: GoodsListItem;
  sku?: GoodsSku;
  /** Stands before the sales. */
  children?: ReactNode;
}

export function SalesAndStock({ goods: { saleNum = 0 }, sku, children }: SalesAndStockProps) {
  return (
    <FactRow>
      <Fact>
        {children}销量 {saleNum}
      </Fact>
      <Fact>库存 {stockText(sku)}</Fact>
    </FactRow>
  );
}
