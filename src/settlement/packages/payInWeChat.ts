import type { BenefitPayResult } from '../../api/packages/benefitPayment';
import { isWeChatInstalled, payWithWeChat } from '../../platform/payment';
import { ensureWeChatRegistered, WECHAT_DEFAULT_PARTNER_ID } from '../../session/startUp';

/** Pays in WeChat. Returns why it was not paid, or nothing once it was. */
export async function payInWeChat(payment: BenefitPayResult): Promise<string | undefined> {
  await ensureWeChatRegistered();
  const isInstalled = await isWeChatInstalled().catch(() => undefined);
  if (isInstalled === undefined) return '无法检测微信是否安装，请确认已安装微信后重试';
  if (!isInstalled) return '请先安装微信';

  const { partnerId, prepayId, xpackage, rndStr, timeStamp, sign } = payment;
  if (![prepayId, xpackage, rndStr, timeStamp, sign].every(Boolean)) return '微信支付参数不完整';
  try {
    const { errCode, errStr } = await payWithWeChat({
      partnerId: partnerId.trim() ? partnerId : WECHAT_DEFAULT_PARTNER_ID,
      prepayId,
      nonceStr: rndStr,
      timeStamp,
      package: xpackage,
      sign,
    });
    if (errCode === 0) return undefined;
    return errCode === -2 ? '已取消支付' : errStr || '微信支付失败';
  } catch (error) {
    return (error instanceof Error && error.message) || '微信支付失败，请确认已安装微信';
  }
}
