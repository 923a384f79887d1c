const TEXTS = ['待处理', '识别中', '已完成', '失败'];

/** How far the reading of a menu is. */
export function jobStatusText(status?: number): string {
  return TEXTS[status ?? -1] ?? '—';
}
