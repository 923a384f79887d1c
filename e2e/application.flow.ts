import { steerReview } from '../simulator/application/review';
import { expect, test } from './merchant';

const MOBILE = '13900139000';
const SAVE = '/pub/commercial/settleSave';
const PAPERS = ['营业执照', '食品经营许可证', '身份证人像面', '身份证国徽面'];

test('a new applicant comes to the opening hub, whatever is refused, lost or closed on the way', async ({
  merchant,
  page,
  simulator,
}) => {
  const cutNextSave = () => simulator.next({ path: SAVE, cut: true });
  await merchant.open();
  await merchant.agree();
  await page.getByRole('button', { name: /^我要开店/ }).click();
  await merchant.press('跳过引导，直接申请入驻');

  await page.getByLabel('负责人手机号').fill(MOBILE);
  await merchant.press('获取验证码');
  await merchant.readTip('验证码已发送，请查收短信');
  await page.getByLabel('验证码', { exact: true }).fill('000000');
  await page.getByLabel('邀请码', { exact: true }).fill('xuexiao3');
  await merchant.press('下一步');
  await page.getByText('临江职业技术学院').click();
  await merchant.readTip('验证码错误，请重新输入');
  await page.getByLabel('验证码', { exact: true }).fill('123456');
  simulator.next({ path: SAVE, lost: true });
  await merchant.press('下一步');
  await page.getByText('临江职业技术学院').click();

  await page.getByLabel('门店名称').fill('小满早餐铺');
  await page.getByLabel('门店详细地址').fill('东区第三食堂门口 2 号亭');
  await page.getByLabel('门店联系电话').fill(MOBILE);
  await merchant.photograph('添加门头照', '从相册选择（可多选）');
  cutNextSave();
  await merchant.press('下一步');
  await merchant.readTip('网络异常，请重试');
  await merchant.press('下一步');
  await expect(page.getByText('第 3 步 · 资质上传')).toBeVisible();

  // Who has no login yet proves their mobile once more, and goes on where they were.
  await page.reload();
  await merchant.logInByCode(MOBILE);
  for (const paper of PAPERS) await merchant.photograph(`${paper}，从相册或拍照`, '相册');
  await expect(page.getByText('✓ 已上传并识别')).toHaveCount(PAPERS.length);
  await page.getByLabel('食品经营许可证法人姓名').fill('许小满');
  // A look back at the store costs none of that.
  await merchant.press('返回上一步');
  await merchant.press('下一步');
  await expect(page.getByLabel('食品经营许可证法人姓名')).toHaveValue('许小满');
  steerReview(simulator.world, { reasons: ['许可证照片模糊'] });
  cutNextSave();
  await merchant.press('提交AI智能审核');
  await merchant.readTip('网络异常，请重试');
  await merchant.press('提交AI智能审核');
  await expect(page.getByRole('alert')).toContainText('许可证照片模糊');
  await merchant.press('知道了');

  await page.reload();
  await expect(page.getByText('许可证照片模糊')).toBeVisible();
  await merchant.press('返回修改资质');
  simulator.next({ path: '/priv/commercial/settleAudit', lost: true });
  await merchant.press('提交AI智能审核');
  await expect(page.getByText('资质审核通过！')).toBeVisible();

  await page.reload();
  await merchant.press('人脸认证');
  await merchant.readTip('请勾选并同意入驻相关协议');
  await page.getByText('我已阅读并同意入驻相关协议').click();
  await merchant.press('人脸认证');
  await merchant.press('允许');
  await merchant.press('同意并授权');
  const provider = page.frameLocator('iframe');
  await provider.getByText('不通过').click();
  await merchant.readTip('人脸核身未通过，请重试');
  await merchant.press('人脸认证');
  await merchant.press('允许');
  await provider.getByText('通过', { exact: true }).click();
  await merchant.press('完成入驻');
  await expect(page.getByRole('heading', { name: '开店进度' })).toBeVisible();
});
