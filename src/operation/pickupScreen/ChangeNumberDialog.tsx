import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { PickupScreenStatus } from '../../api/pickupScreen/pickupScreen';
import { useActing } from '../../records/underWay';
import { Button } from '../../ui/Button';
import { RadioGroup } from '../../ui/forms/RadioGroup';
import { useTyped } from '../../ui/forms/useTyped';
import { FormDialog } from '../../ui/layers/FormDialog';
import { INK, SHADE, TEXT } from '../../ui/palette';
import { type PickupScreen, printOf, STATUS_TEXTS } from './pickupScreen';

interface ChangeNumberDialogProps {
  model: PickupScreen;
  code: string;
  onClose: () => void;
}

/** Moves a number that was entered by hand, takes it off the screen, or prints it again. */
export function ChangeNumberDialog({ model, code, onClose }: ChangeNumberDialogProps) {
  const [known, setKnown] = useState<PickupScreenStatus>(() => model.store.getState().status);
  const [status, setStatus, isTouched] = useTyped(known, async () => {
    // Another phone may have taken it off the list below.
    void model.reload();
    setKnown((await model.statusOf(code)) ?? known);
  });
  const isPrinting = useActing(printOf(code)) !== undefined;
  return (
    <FormDialog
      title="修改状态"
      okLabel="确定修改状态"
      onOk={() => !isTouched || model.change(code, status)}
      onClose={onClose}
    >
      <Text style={styles.code}>{code}</Text>
      <RadioGroup
        options={STATUS_TEXTS.map((text, index) => [index as PickupScreenStatus, text])}
        chosen={status}
        spokenBefore="订单状态改为 "
        onChoose={setStatus}
        style={styles.statuses}
      />
      <View style={styles.line} />
      <Button look="text" label="打印短号" busy={isPrinting} onPress={() => model.print(code)} />
    </FormDialog>
  );
}

const styles = StyleSheet.create({
  statuses: { flexDirection: 'column', gap: 0 },
  code: { fontSize: TEXT.figure, fontWeight: '700', color: INK.text, textAlign: 'center' },
  line: { height: StyleSheet.hairlineWidth, backgroundColor: SHADE.line },
});
