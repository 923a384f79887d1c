import { showTip } from '../../ui/dialogs';
import { openUrlSafe } from '../../ui/webPages/webPages';

/** Dials at once: who reviews a refund wants to talk first. */
export function callPhone(phone: string): void {
  openUrlSafe(`tel:${phone}`, () => showTip('提示', '无法拨打电话'));
}
