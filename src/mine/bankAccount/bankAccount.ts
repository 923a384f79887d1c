import { createStore } from 'zustand/vanilla';
import {
  type FinanceModel,
  financeModify,
  getFinance,
} from '../../api/settlement/settlementAccount';
import type { ApiResult } from '../../net/answer';
import { whenActed } from '../../records/underWay';
import { account } from '../../shop/account';
import { createBankChoice } from '../../shop/bank/bankChoice';
import { act } from '../../ui/act';
import { showTip } from '../../ui/dialogs';
import { isBlank } from '../../util/text';

/** Names the save for `useActing`. */
export const BANK_ACCOUNT = 'bank account';

/**
 * Waits for a save that is still on its way: whoever left the form meanwhile would put the old account back
 * with the next one.
 */
export async function findBankAccount(): Promise<ApiResult<FinanceModel>> {
  await whenActed((on) => on === BANK_ACCOUNT);
  return getFinance();
}

/** The account to which the platform pays the shop, while it is being changed. */
export function createBankAccount(known: FinanceModel) {
  const store = createStore<FinanceModel>(() => ({ ...known, bank_no: branchNumberOf(known) }));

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
      const { pay_name = '', bank_account_encryption = '' } = form;
      await act({
        on: BANK_ACCOUNT,
        fault: complaintOf(form),
        send: () =>
          financeModify({
            ...form,
            pay_name: pay_name.trim(),
            bank_account_encryption: bank_account_encryption.trim(),
          }),
        refused: '保存失败',
        onDone: () => showTip('成功', '保存成功', onSaved),
        reload: account.load,
      });
    },
  };
}

/** Until the first save the service tells the number of the account here, most of it hidden. */
function branchNumberOf({ bank_no }: FinanceModel): string | undefined {
  return bank_no && /[*•]/.test(bank_no) ? undefined : bank_no;
}

function complaintOf(form: FinanceModel): string | undefined {
  if (!form.account_type) return '请选择账户类型';
  if (isBlank(form.pay_name)) return '请填写账户名称';
  if (isBlank(form.bank_account_encryption)) return '请填写银行卡号';
  if (isBlank(form.bank_name)) return '请选择银行名称';
  if (!form.bank_province_name || !form.bank_city_name) return '请选择开户行地区';
  return isBlank(form.bank_branch_name) ? '请选择支行名称' : undefined;
}
