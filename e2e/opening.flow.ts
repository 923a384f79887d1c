import { applicationsOf } from '../simulator/application/applications';
import { settlementAccountOf } from '../simulator/settlement/settlementAccount';
import { plugPrinter } from '../simulator/shops/printers';
import { expect, test } from './merchant';

const ACCEPTED = '13800138017';

test('who was accepted makes their shop by its face, and gives it hours, a dish and an account', async ({
  merchant,
  page,
  simulator,
}) => {
  const fill = (label: string, text: string) => page.getByLabel(label, { exact: true }).fill(text);
  const openTask = (name: RegExp) => page.getByRole('button', { name }).click();
  const expectDone = (percent: string) =>
    expect(page.getByText(percent, { exact: true })).toBeVisible();

  const application = applicationsOf(simulator).find(({ mobile }) => mobile === ACCEPTED);
  Object.assign(application ?? {}, { stage: 5 });
  await merchant.open();
  await merchant.agree();
  await merchant.logInByCode(ACCEPTED);
  await expectDone('20%');
  await openTask(/^上架商品/);
  await merchant.readTip('请先完成店铺装修');
  await openTask(/^店铺装修/);

  // What is known stands there already; what is missing is said.
  await expect(page.getByLabel('店铺名称', { exact: true })).toHaveValue('晚来粥铺');
  await merchant.photograph('上传店铺头像', '从相册选择');
  await merchant.press('下一步');
  await merchant.readTip('请在地图上选择店铺位置');
  await merchant.press('店铺定位标注');
  await fill('地址、道路或地标', '第三食堂');
  await merchant.press('搜索地图位置');
  // With a key: the map, a frame of its own, may still take a press where it has just made room.
  await page
    .getByRole('button', { name: /第三食堂/ })
    .first()
    .press('Enter');
  await merchant.press('确定');
  await expect(page.getByText(/^已选坐标 \d+\.\d{3},\d+\.\d{3}$/)).toBeVisible();
  await merchant.photograph('添加门面照片', '从相册选择');
  await merchant.press('下一步');

  for (const end of ['开始时间', '结束时间']) {
    await merchant.press(end);
    await merchant.press('确定');
  }
  await fill('起送价（元）', '8');
  await merchant.press('下一步');

  const shopId = application?.shopId;
  plugPrinter(simulator.world, { isOnline: false, shopId });
  await fill('机身序列号', '316500284917');
  await merchant.press('打印测试');
  await merchant.readTip('打印机离线，请检查电源和网络');
  await merchant.press('保存并完成');
  await merchant.readTip('保存成功');
  await expectDone('40%');

  await merchant.press('继续完善 · 上架第一个商品 →');
  await merchant.press('新建商品');
  await fill('商品名称', '牛肉面');
  await merchant.press('商品分类，请选择');
  await merchant.readTip('请先添加店内分类');
  await fill('分类名称', '早点');
  await merchant.press('保存新建分类');
  await expect(page.getByRole('button', { name: '商品分类，早点' })).toBeVisible();
  await merchant.press('选择推荐图 牛肉面');
  await page.getByRole('button', { name: /点此编辑$/ }).click();
  await fill('规格 1 商品售价', '12');
  await merchant.press('保存');
  await merchant.press('发布商品');
  await merchant.readTip('发布成功');
  await merchant.press('返回开店进度');
  await expectDone('60%');

  await openTask(/^结算账户/);
  await expect(page.getByRole('heading', { name: '结算统计' })).toBeVisible();
  // Another flow applies for the account.
  settlementAccountOf(simulator.world.at(shopId)).state = 'approved';
  await merchant.press('返回');
  await expectDone('80%');
  await page.keyboard.press('Escape');
  await expect(page.getByText('再按一次退出应用')).toBeVisible();
  await merchant.press('返回');
  await expect(page.getByRole('heading', { name: '开店进度' })).toBeHidden();
  const { name, printer } = simulator.world.at(shopId).shop;
  expect([name, printer]).toMatchObject(['晚来粥铺', { sn: '316500284917' }]);
});
