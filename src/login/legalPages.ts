import { showTip } from '../ui/dialogs';
import { openPrivacyPolicy, openUserAgreement } from '../ui/webPages/webPages';

/** The two texts that a merchant agrees to when logging in. */
export function readUserAgreement(): void {
  openUserAgreement(() => showTip('提示', '无法打开协议页面'));
}

export function readPrivacyPolicy(): void {
  openPrivacyPolicy(() => showTip('提示', '无法打开隐私政策'));
}
