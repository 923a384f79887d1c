import type { CostShareInfo } from '../../api/shop/cooperation';
import { shareLink } from '../../platform/links';
import { showTip } from '../../ui/dialogs';
import { openUrlSafe } from '../../ui/webPages/webPages';

/** Sends the shop's invitation to others. Where nothing can share it, it is opened. */
export async function shareInvitation({ url, title, vice_title }: CostShareInfo) {
  if (!url) {
    showTip('提示', '暂无分享链接');
    return;
  }
  try {
    await shareLink({ url, title: title ?? '合作费用与SaaS推广', text: vice_title ?? url });
  } catch {
    openUrlSafe(url, () => showTip('提示', '无法打开链接'));
  }
}
