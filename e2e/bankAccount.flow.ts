import { bankAccountOf } from '../simulator/settlement/banks';
import { PATHS } from '../src/net/paths';
import { expect, middleOf, test } from './merchant';

test("an owner is paid at another bank, at a branch of that bank's own", async ({
  merchant,
  page,
  simulator,
}) => {
  await merchant.arrive();
  await merchant.tab('我的').click();
  await merchant.press('我的收款账户');
  await merchant.press('银行名称，当前 中国工商银行');
  await merchant.press('招商银行');
  await merchant.press('确认修改收款账户');
  await merchant.readTip('请选择支行名称');
  await merchant.press('支行全称，当前 未选择');
  await merchant.press('招商银行江城光谷支行');
  const card = page.getByLabel('银行卡号');
  const number = await card.inputValue();
  const { x, y } = await middleOf(card);
  let send = () => {};
  const typed = new Promise<void>((resolve) => {
    send = resolve;
  });
  await page.route(`**${PATHS.financeModify}`, (route) => typed.then(() => route.continue()));
  await merchant.press('确认修改收款账户');
  // The page closes with what was sent, so nothing else can be typed.
  await page.touchscreen.tap(x, y);
  await page.keyboard.type('7');
  await expect(card).toHaveValue(number);
  send();
  await merchant.readTip('保存成功');
  await expect(merchant.tab('我的')).toBeVisible();
  expect(bankAccountOf(simulator.world.at())).toMatchObject({
    ...{ bank_id: '308', bank_branch_name: '招商银行江城光谷支行', bank_no: '308521000309' },
  });
});
