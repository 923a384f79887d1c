import { useStore } from 'zustand';
import { RegionStepper } from '../../ui/forms/RegionStepper';
import { SearchSheet } from '../../ui/forms/SearchSheet';
import type { BankChoice } from './bankChoice';

interface BankSheetsProps {
  choice: BankChoice;
  bankTitle: string;
  branchTitle: string;
}

/** The sheet in which a bank, a branch or a region is chosen, while one is open. */
export function BankSheets({ choice, bankTitle, branchTitle }: BankSheetsProps) {
  const sheet = useStore(choice.store, (state) => state.sheet);
  switch (sheet) {
    case 'bank':
      return (
        <SearchSheet
          title={bankTitle}
          name="银行列表"
          rows={choice.banks}
          labelOf={({ bank_name, bank_id }) => bank_name || bank_id || ''}
          onPick={choice.chooseBank}
          onClose={choice.close}
        />
      );
    case 'branch':
      return (
        <SearchSheet
          title={branchTitle}
          name="支行列表"
          rows={choice.branches}
          labelOf={({ bank_branch_name = '' }) => bank_branch_name}
          firstKeyword={choice.store.getState().keyword}
          onSearch={choice.searchBranches}
          onPick={choice.chooseBranch}
          onClose={choice.close}
        />
      );
    case 'region':
      return <RegionStepper onStep={choice.chooseRegion} onClose={choice.close} />;
    default:
      return null;
  }
}
