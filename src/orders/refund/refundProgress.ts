import { type RefundProgressStep, refundDetailProgress } from '../../api/orders/refunds';
import { readAnswer } from '../../api/outcome';
import type { ApiResult } from '../../net/answer';
import { isBlank, textOf } from '../../util/text';
import type { OrderItem } from '../orderItem';

/** A step in the history of a refund. */
export interface RefundProgressRow {
  title: string;
  time?: string;
  goodsInfo?: string;
  reason?: string;
}

export async function loadRefundProgress({
  complaintId,
  orderCreateTime,
}: OrderItem): Promise<ApiResult<RefundProgressRow[]>> {
  if (!complaintId) {
    const waiting = { title: '商家待处理', time: orderCreateTime };
    return { success: true, data: [{ title: '暂无进度' }, waiting] };
  }
  return readAnswer(await refundDetailProgress(String(complaintId)), refundProgressToRows);
}

export function refundProgressToRows(steps: RefundProgressStep[]): RefundProgressRow[] {
  return steps.map(({ title, handleDate, refundGoodsStr, message }) => ({
    title: textOf(title),
    time: filled(handleDate),
    goodsInfo: filled(refundGoodsStr),
    reason: filled(message),
  }));
}

function filled(value: unknown): string | undefined {
  return isBlank(value) ? undefined : textOf(value);
}
