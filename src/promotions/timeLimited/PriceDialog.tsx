import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import { showTip } from '../../ui/dialogs';
import { DialogInput } from '../../ui/layers/DialogInput';
import { FormDialog } from '../../ui/layers/FormDialog';
import { INK, SPACE, TEXT } from '../../ui/palette';
import { discountFault, discountText, type TimePromoType } from './goodsLine';

interface PriceDialogProps {
  type: TimePromoType;
  /** What the dish costs without the promotion. */
  price: number;
  discount: string;
  onOk: (discount: string) => void;
  onClose: () => void;
}

/** Asks for the special price of a dish, or for its discount. */
export function PriceDialog({ type, price, discount, onOk, onClose }: PriceDialogProps) {
  const [text, setText] = useState(discount);

  function confirm(): boolean {
    const fault = discountFault(type, text);
    if (fault) showTip('', fault);
    else onOk(text.trim());
    return !fault;
  }

  return (
    <FormDialog title="编辑特价/折扣" onOk={confirm} onClose={onClose}>
      <DialogInput
        autoFocus
        selectTextOnFocus
        accessibilityLabel="编辑特价/折扣"
        placeholder="请输入"
        keyboardType="decimal-pad"
        value={text}
        onChangeText={setText}
      />
      <Text style={styles.rate}>{discountText(type, text, price)}</Text>
    </FormDialog>
  );
}

const styles = StyleSheet.create({
  rate: { marginTop: SPACE.s, color: INK.secondary, fontSize: TEXT.small, textAlign: 'center' },
});
