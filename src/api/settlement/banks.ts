import type { ApiResult } from '../../net/answer';
import { PATHS } from '../../net/paths';
import { apiPostUserMerchantPhpWithLoginToken } from '../accounts/loginTokenPost';
import { listIn } from '../listIn';
import { readAnswer } from '../outcome';
import { recordReader, text } from '../read';

export type BankItem = ReturnType<typeof readBank>;

const readBank = recordReader({
  bank_id: text('bank_id', 'id'),
  bank_name: text('bank_name', 'name'),
});

export type BankBranchItem = ReturnType<typeof readBranch>;

const readBranch = recordReader({
  bank_branch_id: text('bank_branch_id'),
  bank_branch_name: text('bank_branch_name'),
  bank_branch_no: text('bank_branch_no'),
});

export async function getBankList(): Promise<ApiResult<BankItem[]>> {
  const answer = await apiPostUserMerchantPhpWithLoginToken(PATHS.getBank, {});
  return readAnswer(answer, (payload) => listIn(payload, NAMES).map(readBank));
}

/** The branches of a bank whose names hold a text. */
export async function getBankBranchList(
  bank_id: string,
  bank_branch_name = '',
): Promise<ApiResult<BankBranchItem[]>> {
  const asked = { bank_id, bank_branch_name };
  const answer = await apiPostUserMerchantPhpWithLoginToken(PATHS.getBankBranch, asked);
  return readAnswer(answer, (payload) => listIn(payload, NAMES).map(readBranch));
}

const NAMES = [
  ...['list', 'data', 'rows', 'records', 'banks', 'bankList', 'items', 'content', 'value'],
];
