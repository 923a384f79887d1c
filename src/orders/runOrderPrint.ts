import { orderPrint } from '../api/orders/orders';
import { useActing } from '../records/underWay';
import { act } from '../ui/act';
import { type OrderItem, orderName } from './orderItem';

/** Has the shop's receipt printer print an order's ticket again, and tells how it went. */
export async function runOrderPrint(order: OrderItem): Promise<void> {
  await act({
    on: printKey(order.id),
    send: () => orderPrint(order.id),
    about: orderName(order),
    done: '打印成功',
    refused: '打印失败',
    unsure: PRINTED_PERHAPS,
  });
}

/** For a print whose answer was lost: the printer cannot be asked, and another ticket is another meal. */
export const PRINTED_PERHAPS = '网络异常，可能已打印，请先查看打印机';

export function useIsPrinting(orderId: string): boolean {
  return useActing(printKey(orderId)) !== undefined;
}

function printKey(orderId: string): string {
  return `ticket of order ${orderId}`;
}
