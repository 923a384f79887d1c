import { createStore } from 'zustand/vanilla';
import { readAnswer } from '../../api/outcome';
import {
  type FinanceModel,
  financeModify,
  getFinance,
} from '../../api/settlement/settlementAccount';
import { type OrBlank, orBlank } from '../../net/answer';
import { saveOver } from '../../records/saveOver';
import { readToEdit } from '../../records/underWay';
import { account, changeAccount } from '../../shop/account';
import { createBankChoice } from '../../shop/bank/bankChoice';
import { act } from '../../ui/act';
import { mayReplace, showTip } from '../../ui/dialogs';
import { isBlank } from '../../util/text';
import { typedBankAccount, typedWords, unlessSame } from '../../util/typed';

/** Names the save for `useActing`. */
export const BANK_ACCOUNT = 'bank account';

/** The account as its form begins with it. */
export const findBankAccount = () => readToEdit(BANK_ACCOUNT, readBankAccount);

/** The account to which the platform pays the shop, while it is being changed. */
export function createBankAccount(opened: FinanceModel) {
  const store = createStore(() => opened);
  const wholes = { name: '收款账户', of: (account: FinanceModel) => [account], known: [opened] };

  return {
    store,
    change: (fields: Partial<FinanceModel>) => store.setState(fields),

    place: createBankChoice({
      bankId: () => store.getState().bank_id,
      change: (place) => store.setState(place),
      withoutBank: '请先选择银行名称',
    }),

    /** Calls back once the merchant has read that the account is stored. */
    async save(onSaved: () => void): Promise<void> {
      const form = store.getState();
      const { pay_name = '', bank_account_encryption: text = '' } = form;
      const number = unlessSame(text, opened.bank_account_encryption, typedBankAccount);
      const typed: FinanceModel = {
        ...form,
        pay_name: unlessSame(pay_name, opened.pay_name, typedWords),
        bank_account_encryption: number,
      };
      await act({
        on: BANK_ACCOUNT,
        about: '收款账户',
        fault: faultOf(form) ?? (number ? undefined : '请填写正确的银行卡号'),
        send: () =>
          saveOver({
            read: readBankAccount,
            changes: () => typed,
            typed,
            wholes,
            send: financeModify,
            mayReplace,
          }),
        refused: '保存失败',
        onDone() {
          changeAccount({ saas_bank_status: '1' });
          showTip('成功', '保存成功', onSaved);
        },
        reload: account.load,
      });
    },
  };
}

/**
 * There may be none yet. Until the first save the service tells the number of the account in place of that of
 * the branch.
 */
async function readBankAccount(): Promise<OrBlank<FinanceModel>> {
  return readAnswer(orBlank(await getFinance(), {}), ({ bank_no, ...account }) => {
    const isHidden = /[*•]/.test(bank_no ?? '');
    return { ...account, bank_no: isHidden ? undefined : bank_no };
  });
}

function faultOf(form: FinanceModel): string | undefined {
  if (!form.account_type) return '请选择账户类型';
  if (isBlank(form.pay_name)) return '请填写账户名称';
  if (isBlank(form.bank_account_encryption)) return '请填写银行卡号';
  if (isBlank(form.bank_name)) return '请选择银行名称';
  if (!form.bank_province_name || !form.bank_city_name) return '请选择开户行地区';
  return isBlank(form.bank_branch_name) ? '请选择支行名称' : undefined;
}
