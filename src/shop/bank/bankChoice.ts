import { createStore } from 'zustand/vanilla';
import type { DistrictTreeNode } from '../../api/regions/regions';
import {
  type BankBranchItem,
  type BankItem,
  getBankBranchList,
  getBankList,
} from '../../api/settlement/banks';
import { createWholeList } from '../../records/wholeList';
import { showTip } from '../../ui/dialogs';

export type BankChoice = ReturnType<typeof createBankChoice>;

/** Where a bank account is kept, as forms hold it. */
export interface BankPlace {
  bank_id: string;
  bank_name: string;
  bank_branch_id: string;
  bank_branch_name: string;
  /** The number of the branch. */
  bank_no: string;
  bank_province_code: string;
  bank_province_name: string;
  bank_city_code: string;
  bank_city_name: string;
  bank_area_code: string;
  bank_area_name: string;
}

interface BankChoiceOptions {
  /** The bank that the form holds. */
  bankId: () => string | undefined;
  change: (place: Partial<BankPlace>) => void;
  /** Asks for the bank before its branch. */
  withoutBank: string;
}

interface OpenSheet {
  sheet?: 'bank' | 'branch' | 'region';
  /** The name that branches are first searched for. */
  keyword: string;
  /** The sheet was closed at a city that has districts. */
  lacksDistrict: boolean;
}

/** Asks for the bank of an account, its branch and the region of that, for the form that holds them. */
export function createBankChoice({ bankId, change, withoutBank }: BankChoiceOptions) {
  const store = createStore<OpenSheet>(() => ({ keyword: '', lacksDistrict: false }));

  const banks = createWholeList({
    load: getBankList,
    keyOf: bankKey,
    failed: '银行列表加载失败，请重试',
  });
  const branches = createWholeList({
    load: () => getBankBranchList(bankId() ?? '', store.getState().keyword),
    keyOf: branchKey,
    failed: '支行列表加载失败，请重试',
  });

  return {
    /** Which sheet is open. */
    store,
    banks,
    branches,

    openBanks(): void {
      store.setState({ sheet: 'bank' });
      void banks.reload();
    },

    openBranches(keyword = ''): void {
      if (!bankId()) {
        showTip('提示', withoutBank);
        return;
      }
      store.setState({ sheet: 'branch' });
      void searchBranches(keyword);
    },

    openRegions: () => store.setState({ sheet: 'region' }),
    close: () => store.setState({ sheet: undefined }),
    searchBranches,

    /** Another bank has other branches: neither those shown nor those on their way are its own. */
    chooseBank({ bank_id = '', bank_name = '' }: BankItem): void {
      const isOther = bank_id !== bankId();
      if (isOther) branches.clear();
      change({ bank_id, bank_name, ...(isOther && NO_BRANCH) });
    },

    chooseBranch({ bank_branch_id = '', bank_branch_name = '', ...branch }: BankBranchItem): void {
      change({ bank_branch_id, bank_branch_name, bank_no: branch.bank_branch_no ?? '' });
    },

    chooseRegion([province, city, area]: readonly DistrictTreeNode[]): void {
      store.setState({ lacksDistrict: !area && !!city?.children?.length });
      change({
        bank_province_code: province?.id ?? '',
        bank_province_name: province?.label ?? '',
        bank_city_code: city?.id ?? '',
        bank_city_name: city?.label ?? '',
        bank_area_code: area?.id ?? '',
        bank_area_name: area?.label ?? '',
      });
    },
  };

  function searchBranches(keyword: string): Promise<void> {
    store.setState({ keyword });
    return branches.ask({ keepsRows: true });
  }
}

const NO_BRANCH = { bank_branch_id: '', bank_branch_name: '', bank_no: '' };

function bankKey({ bank_id, bank_name }: BankItem): string {
  return bank_id ?? bank_name ?? '';
}

function branchKey({ bank_branch_id, bank_branch_name }: BankBranchItem): string {
  return bank_branch_id ?? bank_branch_name ?? '';
}
