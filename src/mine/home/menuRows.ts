import type { AccountInfo } from '../../api/accounts/accountInfo';
import { getAccountRoles } from '../../api/accounts/accountRoles';
import type { MinePageName } from '../minePages';

/** The pages that the home lists for this kind of account, in order. */
export function menuRowsOf(account?: AccountInfo): MinePageName[] {
  if (!getAccountRoles(account).isSaas) return ['联系业务经理', '当前账号', '意见反馈'];
  return [
    '联系业务经理',
    '当前账号',
    '我的收款账户',
    '合作费用与sass推广',
    ...(account?.showSaasPdf === 1 ? (['我的合作协议'] as const) : []),
    '意见反馈',
  ];
}
