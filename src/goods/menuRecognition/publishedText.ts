import type { MenuRecognitionPublishResult } from '../../api/goods/menuRecognition';

/** What the merchant reads when the dishes were sent to the menu: also which of them stayed behind. */
export function publishedText({
  successNum = 0,
  failedItems = [],
  failNum = failedItems.length,
}: MenuRecognitionPublishResult = {}): { title: string; message: string } {
  if (failNum <= 0) return { title: '', message: '批量上架已提交' };
  const reasons = failedItems.map(({ gdName, reason }) => reason?.trim() || gdName?.trim());
  const message = reasons.filter(Boolean).join('\n');
  return { title: '部分未上架', message: message || `成功 ${successNum}，失败 ${failNum}` };
}
