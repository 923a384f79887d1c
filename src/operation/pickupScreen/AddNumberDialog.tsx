import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { RadioGroup } from '../../ui/forms/RadioGroup';
import { DialogInput } from '../../ui/layers/DialogInput';
import { FormDialog } from '../../ui/layers/FormDialog';
import { INK, SPACE, TEXT } from '../../ui/palette';
import type { PickupScreen } from './pickupScreen';

interface AddNumberDialogProps {
  model: PickupScreen;
  onClose: () => void;
}

/** Puts a number on the screen by hand. What is typed stays for the next opening. */
export function AddNumberDialog({ model, onClose }: AddNumberDialogProps) {
  const { number, isPrinted } = useStore(model.store);
  return (
    <FormDialog title="添加取餐号" okLabel="确定添加取餐号" onOk={model.add} onClose={onClose}>
      <DialogInput
        autoFocus
        accessibilityLabel="取餐号"
        accessibilityHint="手动添加到取餐大屏列表"
        placeholder="请输入取餐号"
        value={number}
        onChangeText={(typed) => model.enter({ number: typed })}
      />
      <View style={styles.print}>
        <Text style={styles.label}>是否打印：</Text>
        <RadioGroup
          options={[
            [true, '是'],
            [false, '否'],
          ]}
          chosen={isPrinted}
          spokenBefore="打印，"
          onChoose={(chosen) => model.enter({ isPrinted: chosen })}
        />
      </View>
    </FormDialog>
  );
}

const styles = StyleSheet.create({
  print: { flexDirection: 'row', alignItems: 'center', gap: SPACE.l, marginTop: SPACE.s },
  label: { fontSize: TEXT.body, color: INK.text },
});
