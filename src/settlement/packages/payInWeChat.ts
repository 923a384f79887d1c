import type { BenefitPayResult } from '../../api/packages/benefitPayment';
import { isWeChatInstalled, payWithWeChat } from '../../platform/payment';
import { ensureWeChatRegistered, WECHAT_DEFAULT_PARTNER_ID } from '../../session/startUp';
import { wording } from '../../util/wording';

type PaymentEnd =
  | { isPaid: true }
  /** Why it was not paid, or nobody knows. `isSure`: it was not. */
  | { isPaid: false; isSure: boolean; trouble: string };

/** Pays in WeChat, and tells before the merchant leaves for it. */
export async function payInWeChat(
  payment: BenefitPayResult,
  onLeave: () => Promise<void>,
): Promise<PaymentEnd> {
  await ensureWeChatRegistered();
  const isInstalled = await isWeChatInstalled().catch(() => null);
  if (isInstalled === null) return unpaid('无法检测微信是否安装，请确认已安装微信后重试');
  if (isInstalled === undefined) return unpaid('当前版本暂不支持微信支付，请换一种支付方式');
  if (!isInstalled) return unpaid('请先安装微信');

  const { partnerId, prepayId, xpackage, rndStr, timeStamp, sign } = payment;
  if (![prepayId, xpackage, rndStr, timeStamp, sign].every(Boolean)) {
    return unpaid(wording('微信支付参数不完整', '微信暂时无法付款，请重试或换一种支付方式'));
  }
  await onLeave();
  try {
    const { errCode, errStr } = await payWithWeChat({
      partnerId: partnerId.trim() ? partnerId : WECHAT_DEFAULT_PARTNER_ID,
      prepayId,
      nonceStr: rndStr,
      timeStamp,
      package: xpackage,
      sign,
    });
    if (errCode === 0) return { isPaid: true };
    return unpaid(errCode === -2 ? '已取消支付' : errStr || '微信支付失败');
  } catch (error) {
    const reason = error instanceof Error && error.message;
    return { ...unpaid(reason || '微信支付失败，请确认已安装微信'), isSure: false };
  }
}

function unpaid(trouble: string) {
  return { isPaid: false, isSure: true, trouble } as const;
}
