import { decideSettlementAccount } from '../simulator/settlement/settlementAccount';
import { expect, test } from './merchant';

test('an owner applies for the settlement account and hears how it went', async ({
  merchant,
  page,
  simulator,
}) => {
  const fill = (label: string, text: string) => page.getByLabel(label, { exact: true }).fill(text);
  const picture = { name: '1.png', mimeType: 'image/png', buffer: Buffer.from('a picture') };
  const photograph = async (name: string) => {
    const card = page.getByRole('button', { name: new RegExp(`^${name}，`) });
    await card.click();
    const chooser = page.waitForEvent('filechooser');
    await merchant.press('从相册选择');
    await (await chooser).setFiles(picture);
    await expect(card).toHaveAccessibleName(`${name}，已上传`);
  };

  await merchant.arrive();
  await merchant.open('#qivmerchant://settlement/kuaiqian');
  await merchant.press('更新资料');
  await merchant.press('开始填写进件资料');
  await expect(page.getByLabel('证件号', { exact: true })).toHaveValue('420111198606150038');
  await fill('商户邮箱（快钱激活）', 'chen@example.com');

  await merchant.press('开户银行，中国工商银行');
  await fill('关键词', '招商');
  await merchant.press('招商银行');
  await merchant.press('支行名称，搜索支行（请先选银行）');
  await merchant.press('招商银行江城光谷支行');

  // What was typed is still there after a look at something else.
  await merchant.press('上一步');
  await merchant.press('返回');
  await merchant.press('更新资料');
  await merchant.press('开始填写进件资料');
  await expect(page.getByLabel('商户邮箱（快钱激活）')).toHaveValue('chen@example.com');

  await fill('银行卡号', '6225880212345678');
  await photograph('公司开户证明 / 开户许可证');
  await photograph('店内照');
  await photograph('开户意愿确认函');
  await expect(page.getByRole('button', { name: '提交审核' })).toBeDisabled();
  await page.getByRole('checkbox', { name: '本人已阅读并同意' }).click();
  simulator.next({ path: '/pub/commercial/bindKqCenterSubmit', cut: true });
  await merchant.press('提交审核');
  await merchant.readTip('网络异常，暂时无法确认是否成功，请先刷新核对，未成功再重试');
  await merchant.press('提交审核');
  await merchant.readTip('提交成功，请留意审核与签约通知');
  await expect(page.getByText('审核中')).toBeVisible();

  decideSettlementAccount(simulator.world, '开户意愿确认函缺少签字');
  await merchant.press('返回结算统计');
  await merchant.press('查看进度');
  await expect(page.getByText('开户意愿确认函缺少签字')).toBeVisible();
});
