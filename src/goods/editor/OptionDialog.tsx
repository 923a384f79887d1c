import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { DialogInput } from '../../ui/DialogInput';
import { FormDialog } from '../../ui/FormDialog';
import { SHADE, SPACE, TEXT, TOUCH } from '../../ui/palette';
import { ShopFlowRadioIcon } from '../../ui/shopFlowIcons';
import {
  ATTR_OPTION_NAME_MAX,
  type AttrOption,
  FEED_OPTION_NAME_MAX,
  newAttrOption,
} from './attrGroup';

interface OptionDialogProps {
  /** Add-ons have a price and can be sold out. */
  isAddOn: boolean;
  /** A new one without it. */
  option?: AttrOption;
  /** Answers whether it could be taken. */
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
        <>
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
          <View accessibilityRole="radiogroup" style={styles.row}>
            <Status draft={draft} saleStatus={1} label="可售" onChange={change} />
            <Status draft={draft} saleStatus={0} label="售罄" onChange={change} />
          </View>
        </>
      )}
    </FormDialog>
  );
}

interface StatusProps extends Pick<AttrOption, 'saleStatus'> {
  draft: AttrOption;
  label: string;
  onChange: (change: Partial<AttrOption>) => void;
}

function Status({ draft, saleStatus, label, onChange }: StatusProps) {
  const checked = draft.saleStatus === saleStatus;
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityLabel={label}
      accessibilityState={{ checked }}
      onPress={() => onChange({ saleStatus })}
      style={styles.status}
    >
      <ShopFlowRadioIcon selected={checked} />
      <Text style={styles.text}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACE.s, marginTop: SPACE.m },
  price: { flex: 1, marginTop: 0 },
  status: { flex: 1, minHeight: TOUCH, flexDirection: 'row', alignItems: 'center', gap: SPACE.s },
  text: { color: SHADE.ink, fontSize: TEXT.body },
});
