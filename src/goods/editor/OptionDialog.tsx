import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { RadioGroup } from '../../ui/forms/RadioGroup';
import { DialogInput } from '../../ui/layers/DialogInput';
import { FormDialog } from '../../ui/layers/FormDialog';
import { INK, SPACE, TEXT } from '../../ui/palette';
import {
  ATTR_OPTION_NAME_MAX,
  type AttrOption,
  FEED_OPTION_NAME_MAX,
  newAttrOption,
} from './attrGroup';

interface OptionDialogProps {
  /** Add-ons have a price and can be sold out. A flavour can only be put on sale again. */
  isAddOn: boolean;
  /** A new one without it. */
  option?: AttrOption;
  /** Returns whether it could be taken. */
  onSave: (option: AttrOption) => boolean;
  onClose: () => void;
}

/** Names an option of a group. Open while it is drawn. */
export function OptionDialog({ isAddOn, option, onSave, onClose }: OptionDialogProps) {
  const [draft, setDraft] = useState(() => option ?? newAttrOption());
  const change = (part: Partial<AttrOption>) => setDraft({ ...draft, ...part });
  const save = () =>
    onSave({ ...draft, name: draft.name.trim(), salePrice: draft.salePrice.trim() });
  return (
    <FormDialog
      title={isAddOn ? '小料选项' : '属性选项'}
      okText="保存"
      onOk={save}
      onClose={onClose}
    >
      <DialogInput
        accessibilityLabel="选项名称"
        autoFocus
        placeholder="请输入名称"
        maxLength={isAddOn ? FEED_OPTION_NAME_MAX : ATTR_OPTION_NAME_MAX}
        value={draft.name}
        onChangeText={(name) => change({ name })}
      />
      {isAddOn && (
        <View style={styles.row}>
          <DialogInput
            accessibilityLabel="商品售价"
            placeholder="请输入价格"
            keyboardType="decimal-pad"
            maxLength={9}
            value={draft.salePrice}
            onChangeText={(salePrice) => change({ salePrice })}
            style={styles.price}
          />
          <Text style={styles.text}>元</Text>
        </View>
      )}
      {(isAddOn || option?.saleStatus === 0) && (
        <RadioGroup
          options={[
            [1, '可售'],
            [0, '售罄'],
          ]}
          chosen={draft.saleStatus}
          onChoose={(saleStatus) => change({ saleStatus })}
          style={styles.row}
        />
      )}
    </FormDialog>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACE.l, marginTop: SPACE.m },
  price: { flex: 1, minWidth: 0, marginTop: 0 },
  text: { color: INK.text, fontSize: TEXT.body },
});
