import { waitFor } from '@testing-library/react-native';
import { bankAccountOf } from '../../../simulator/settlement/banks';
import { logInAs, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { PATHS } from '../../net/paths';
import { shopChanged } from '../../session/appEvents';
import { setShopId } from '../../session/session';
import { createBankAccount, findBankAccount } from './bankAccount';

const simulator = useSimulator();
const tips = useTips();
beforeEach(() => logInAs('13800138000'));

async function opened() {
  const { data } = await findBankAccount();
  if (!data) throw new Error('The account did not come.');
  return createBankAccount(data);
}

test('a hidden account number is neither shown nor sent as that of the branch', async () => {
  const { store, save, change } = await opened();
  expect(store.getState()).toMatchObject({ bank_id: '102', bank_no: undefined });
  change({ pay_name: ' 陈国强 ' });
  await save(jest.fn());
  expect(tips()).toEqual(['保存成功']);
  const sent = simulator.log.find(({ path }) => path === PATHS.financeModify);
  expect(sent?.data).not.toHaveProperty('bank_no');
  expect(bankAccountOf(simulator.world.at()).pay_name).toBe('陈国强');
});

test('another bank is saved with a branch of its own, whose number shows from then on', async () => {
  const { store, place, save } = await opened();
  place.chooseBank({ bank_id: '105', bank_name: '中国建设银行' });
  await save(jest.fn());
  await place.searchBranches('光谷');
  const [branch] = place.branches.store.getState().items;
  if (branch) place.chooseBranch(branch);
  await save(jest.fn());
  expect(tips()).toEqual(['请选择支行名称', '保存成功']);
  expect((await opened()).store.getState()).toEqual(store.getState());
  expect(store.getState().bank_no).toBe('105521000309');
});

test('who comes back while the account is being saved finds the new one', async () => {
  const { change, save } = await opened();
  change({ pay_name: '陈国强' });
  simulator.next({ path: PATHS.financeModify, delay: 50 });
  const saving = save(jest.fn());
  expect((await opened()).store.getState().pay_name).toBe('陈国强');
  await saving;
});

test('who corrects a name puts no old card back over one that another phone has set meanwhile', async () => {
  const { change, save } = await opened();
  const stored = bankAccountOf(simulator.world.at());
  const others = { pay_name: '李梅', bank_account_encryption: '6217000010001234567' };
  Object.assign(stored, others);
  change({ pay_name: '陈国强' });
  await save(jest.fn());
  expect(tips()).toEqual(['收款账户刚在别处改过，请返回后重新打开核对']);
  expect(stored).toMatchObject(others);
});

test.each([
  [{ account_type: '' }, '请选择账户类型'],
  [{ pay_name: ' ' }, '请填写账户名称'],
  [{ bank_account_encryption: '' }, '请填写银行卡号'],
  [{ bank_account_encryption: '六二二五8802' }, '请填写正确的银行卡号'],
  [{ bank_name: '' }, '请选择银行名称'],
  [{ bank_city_name: '' }, '请选择开户行地区'],
  [{ bank_branch_name: '' }, '请选择支行名称'],
])('an account with %j is not sent', async (hole, fault) => {
  const { change, save } = await opened();
  change(hole);
  await save(jest.fn());
  expect(tips()).toEqual([fault]);
});

test.each([
  ['取消', '陈国强'],
  ['仍要保存', '新店主'],
])('an account that is never told is replaced only by the merchant: %s', async (answer, holder) => {
  bankAccountOf(simulator.world.at()).pay_name = '陈国强';
  simulator.next({ path: PATHS.finance, answer: { flag: 0, msg: '系统繁忙' }, times: 9 });
  const { blank } = await findBankAccount();
  if (!blank) throw new Error('Nobody can bind an account.');
  const { change, save } = createBankAccount(blank);
  change({
    account_type: '2',
    pay_name: '新店主',
    bank_account_encryption: '6222020200012345678',
    bank_name: '中国建设银行',
    bank_province_name: '湖北省',
    bank_city_name: '武汉市',
    bank_branch_name: '光谷支行',
  });
  const saving = save(jest.fn());
  await waitFor(() => expect(tips.titles()).toEqual(['系统繁忙']));
  await tips.press(answer);
  await saving;
  expect(bankAccountOf(simulator.world.at()).pay_name).toBe(holder);
  expect(tips.titles()).toHaveLength(answer === '取消' ? 1 : 2);
});

test('who agrees only after another shop was entered replaces no account there', async () => {
  const { change, save } = await opened();
  change({ pay_name: '新店主' });
  simulator.next({ path: PATHS.finance, answer: { flag: 0, msg: '系统繁忙' } });
  const saving = save(jest.fn());
  await waitFor(() => expect(tips.titles()).toEqual(['系统繁忙']));
  await setShopId('1068232');
  shopChanged.emit();
  await tips.press('仍要保存');
  await saving;
  expect(simulator.log.some(({ path }) => path === PATHS.financeModify)).toBe(false);
});
