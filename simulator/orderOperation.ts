import { type Call, type Operation, Refusal } from './operation';
import type { OrderBook } from './orderBook';

export interface OrderCall extends Call {
  /** The orders of the shop that is asked about. */
  book: OrderBook;
  /** A sent field as text, empty when there is none. */
  field(name: string): string;
}

/** An operation of the order service. */
export function orderOperation(
  method: Operation['method'],
  path: string,
  handle: (call: OrderCall) => unknown,
  access: Operation['access'] = 'shop',
): Operation {
  return {
    service: 'order_oc',
    method,
    path,
    access,
    handle(call) {
      if (!call.shop) throw new Refusal('缺少店铺标识');
      const book = call.world.orderBook(call.shop.id);
      return handle({ ...call, book, field: (name) => String(call.data[name] ?? '') });
    },
  };
}

/** One page of a list, as every paged operation answers it. */
export function pageOf<Item, Row>(
  items: readonly Item[],
  { field }: OrderCall,
  toRow: (item: Item) => Row,
): { list: Row[]; total: number } {
  const size = Number(field('pageSize')) || 10;
  const start = ((Number(field('pageNo')) || 1) - 1) * size;
  return { list: items.slice(start, start + size).map(toRow), total: items.length };
}
