import { showTip } from '../ui/dialogs';
import {
  openPrivacyPolicy,
  openUrlSafeWithTitle,
  USER_SERVICE_AGREEMENT_URL,
} from '../ui/webPages';

/** The two texts that a merchant agrees to when logging in. */
export function readUserAgreement(): void {
  openUrlSafeWithTitle(USER_SERVICE_AGREEMENT_URL, '禾嘉乐用户服务协议', () =>
    showTip('提示', '无法打开协议页面'),
  );
}

export function readPrivacyPolicy(): void {
  openPrivacyPolicy(() => showTip('提示', '无法打开隐私政策'));
}
