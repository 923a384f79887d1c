import type { Promotion } from './promotion';

/** A dish in a promotion, with its special price or its discount in percent. */
export interface PromotedGoods {
  goods_id: string;
  goods_name: string;
  stock: string | number;
  discount: number;
}

/** What the detail of a time-limited promotion tells beside its row. */
export function timeLimitedDetail({ type, body, uses }: Promotion) {
  const { open_type, time_setting } = body;
  const goods = body.goods_list as PromotedGoods[];
  return {
    type,
    open_type,
    time_setting,
    goods_list: goods.map(({ goods_id, goods_name, stock, discount }) => {
      const sold = uses
        .filter(({ code }) => code === String(goods_id))
        .reduce((sum, { quantity = 0 }) => sum + quantity, 0);
      return {
        goods_id,
        goods_name,
        discount,
        total_sales: sold,
        left_stock: Math.max(0, Number(stock) - sold),
      };
    }),
  };
}
