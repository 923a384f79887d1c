import { type RefundProgressStep, refundDetailProgress } from '../../api/orders/refunds';
import { isBlank, textOf } from '../../util/text';
import type { OrderItem } from '../orderItem';

/** A step in the history of a refund. */
export interface RefundProgressRow {
  title: string;
  time?: string;
  goodsInfo?: string;
  reason?: string;
}

interface RefundProgress {
  rows: RefundProgressRow[];
  failed?: boolean;
}

export async function loadRefundProgress({
  complaintId,
  orderCreateTime,
}: OrderItem): Promise<RefundProgress> {
  if (!complaintId) {
    return { rows: [{ title: '暂无进度' }, { title: '商家待处理', time: orderCreateTime }] };
  }
  const answer = await refundDetailProgress(String(complaintId));
  return answer.success
    ? { rows: refundProgressToRows(answer.data) }
    : { rows: [{ title: '加载失败' }, { title: '请返回重试' }], failed: true };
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
