import { logInAs, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { PATHS } from '../../net/paths';
import { type BankPlace, createBankChoice } from './bankChoice';

const simulator = useSimulator();
const tips = useTips();
beforeEach(() => logInAs('13800138000'));

function choiceFor(form: Partial<BankPlace>) {
  return createBankChoice({
    bankId: () => form.bank_id,
    change: (place) => Object.assign(form, place),
    withoutBank: '请先选择银行',
  });
}

test("no money goes to another bank's branch", async () => {
  const form = { bank_id: '102', bank_branch_id: '102521000307', bank_no: '102521000307' };
  const { branches, chooseBank, chooseBranch, searchBranches } = choiceFor(form);
  await searchBranches('');
  simulator.next({ path: PATHS.getBankBranch, delay: 20 });
  const late = searchBranches('');
  chooseBank({ bank_id: '105', bank_name: '中国建设银行' });
  expect(form).toMatchObject({ bank_id: '105', bank_branch_id: '', bank_no: '' });
  await late;
  expect(branches.store.getState().items).toEqual([]);

  await searchBranches('光谷');
  const [branch] = branches.store.getState().items;
  if (branch) chooseBranch(branch);
  expect(form).toMatchObject({
    bank_branch_name: '中国建设银行江城光谷支行',
    bank_no: '105521000309',
  });
});

test('the bank that is set can be chosen again, as where its name is missing, and keeps its branch', () => {
  const form: Partial<BankPlace> = {
    bank_id: '102',
    bank_name: '',
    bank_branch_id: '102521000307',
  };
  choiceFor(form).chooseBank({ bank_id: '102', bank_name: '中国工商银行' });
  expect(form).toMatchObject({ bank_name: '中国工商银行', bank_branch_id: '102521000307' });
});

test('a branch is asked for once the bank is known', () => {
  const { openBranches, store } = choiceFor({});
  openBranches();
  expect(tips()).toEqual(['请先选择银行']);
  expect(store.getState().sheet).toBeUndefined();
});
