import { decideLicences } from '../simulator/shops/licences';
import { expect, test } from './merchant';

test('an owner renews a licence from a photo, and shows customers another picture', async ({
  merchant,
  page,
  simulator,
}) => {
  const licences = page.getByRole('button', { name: /^营业证件/ });

  await merchant.arrive();
  await merchant.tab('我的').click();
  await merchant.press('店铺管理');
  await licences.click();
  await merchant.photograph('重新上传许可证', '相册');
  await merchant.press('许可证图像识别');
  await expect(page.getByLabel('许可证证件编号')).toHaveValue('JY24201110098231');
  await page.getByLabel('许可证持证单位').fill('老陈家麻辣香锅（东区食堂店）');
  await merchant.press('确认上传');
  await merchant.readTip('上传成功');
  await expect(licences).toHaveAccessibleName('营业证件，待认证');
  await licences.click();
  await expect(page.getByText('资质审核中，暂不能修改')).toBeVisible();
  await merchant.press('返回');

  decideLicences(simulator.world, '许可证照片模糊');
  await licences.click();
  await expect(page.getByText('认证失败：许可证照片模糊')).toBeVisible();
  await merchant.press('返回');

  await merchant.press('店铺照片');
  await page.getByRole('radio', { name: '其他' }).click();
  await merchant.photograph('上传照片', '照片图库');
  await merchant.press('店铺照片 1');
  await merchant.press('关闭');
  await merchant.press('删除店铺照片 1');
  await merchant.press('删除');
  await expect(page.getByText('暂无图片')).toBeVisible();
});
