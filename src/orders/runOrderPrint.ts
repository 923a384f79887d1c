import { orderPrint } from '../api/orders';
import { showTip } from '../ui/dialogs';

/** Has the shop's receipt printer print an order's ticket again, and tells how it went. */
export async function runOrderPrint(orderId: string): Promise<void> {
  try {
    const answer = await orderPrint(orderId);
    showTip('提示', answer.success ? '打印成功' : answer.message || '打印失败');
  } catch {
    showTip('提示', '网络异常，打印失败，请重试');
  }
}
