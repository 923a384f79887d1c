import { ActivityIndicator } from 'react-native';
import { COLORS } from '../../ui/palette';
import { ShopFlowRadioIcon } from '../../ui/shopFlowIcons';

/** The tick of a row, or the sign that it is being set. */
export function CheckMark({ isChecked, isBusy = false }: { isChecked: boolean; isBusy?: boolean }) {
  return isBusy ? (
    <ActivityIndicator size="small" color={COLORS.primary} />
  ) : (
    <ShopFlowRadioIcon selected={isChecked} size={22} />
  );
}
