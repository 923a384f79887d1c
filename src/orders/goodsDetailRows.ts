import type { OrderDetailGoodsLine } from '../api/orders/orders';
import { textOf } from '../util/text';

/** One line of an order's goods table. */
export interface OrderDetailRow {
  name: string;
  qty: string;
  price: string;
  /** The chosen variant, shown under the name. */
  attrs?: string;
  /** A priced option of the goods above it. */
  isAddon?: boolean;
}

/** A goods line with its variant, then each of its priced options as a line of its own. */
export function orderDetailToDetailRows(lines: readonly OrderDetailGoodsLine[]): OrderDetailRow[] {
  return lines.flatMap((line) => {
    const options = line.attributeList ?? [];
    const variant = options.find((option) => !hasPrice(option));
    return [
      {
        name: textOf(line.good_name),
        qty: textOf(line.good_num || '1'),
        price: textOf(line.good_price || '0'),
        attrs: textOf(variant?.good_name).trim() || undefined,
        isAddon: false,
      },
      ...options.filter(hasPrice).map((option) => ({
        name: textOf(option.good_name).trim(),
        qty: textOf(option.good_num || '1'),
        price: textOf(option.good_price),
        isAddon: true,
      })),
    ];
  });
}

/** An option that costs 0 is an extra too; only one without any price is a variant. */
function hasPrice(option: OrderDetailGoodsLine): boolean {
  return textOf(option.good_price) !== '';
}
