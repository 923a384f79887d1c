import { Pressable, StyleSheet, Text, View } from 'react-native';
import { showOptions } from '../../ui/actionSheet';
import { Field, FieldInput } from '../../ui/forms/Field';
import { HelpMark } from '../../ui/HelpMark';
import { OnOffSwitch } from '../../ui/OnOffSwitch';
import { INK, SHADE, SPACE, TEXT, TOUCH } from '../../ui/palette';
import { money } from '../../util/numbers';
import type { GroupCardProps } from './AttributeCard';
import { ATTR_TYPE_NAME_MAX, type AttrGroup, type AttrOption } from './attrGroup';
import { EditorCard } from './EditorCard';
import type { MultiSpecEditor } from './multiSpecEditor';
import { OptionChips } from './OptionChips';
import { priceOf } from './specLine';

/** Add-ons that cost extra, and how many of them a customer may or must take. */
export function AddOnCard({ editor, place, group, onOpenOption }: GroupCardProps) {
  const { id, attributeTypeName, options, mustSelect } = group;
  const title = `加料组${place}`;
  return (
    <EditorCard title={title} onRemove={() => editor.removeGroup('attrFeed', id)}>
      <Field name="加料组名称" isRequired>
        <FieldInput
          accessibilityLabel={`${title} 加料组名称`}
          autoFocus={attributeTypeName === ''}
          placeholder="如：加料"
          maxLength={ATTR_TYPE_NAME_MAX}
          value={attributeTypeName}
          onChangeText={(name) => editor.changeGroup('attrFeed', id, { attributeTypeName: name })}
        />
      </Field>
      <Field name="下单时必选此组加料">
        <OnOffSwitch
          accessibilityLabel={`${title} 下单时必选此组加料`}
          value={mustSelect}
          onValueChange={(isOn) => editor.setMustSelect(id, isOn)}
          style={styles.switch}
        />
      </Field>
      <View style={styles.limits}>
        <View style={styles.limitsHead}>
          <Text style={styles.name}>用户可选数量</Text>
          <HelpMark label="用户可选数量说明" text={LIMITS_HELP} />
        </View>
        <BuyLimit editor={editor} group={group} bound="min" />
        <BuyLimit editor={editor} group={group} bound="max" />
      </View>
      <OptionChips
        title="小料选项"
        owner={title}
        options={options}
        labelOf={addOnText}
        removeLabel="删除小料"
        onAdd={onOpenOption}
        onEdit={onOpenOption}
        onRemove={(option) => editor.removeOption('attrFeed', group, option)}
      />
    </EditorCard>
  );
}

const LIMITS_HELP =
  '用户选购数量是用户在下单时，在这个加料组里可以选择加购的数量，不限就是用户可以不选，可以多选甚至可以全选。';

function addOnText({ name, salePrice, saleStatus }: AttrOption): string {
  return `${name.trim() || '未命名'}/￥${money(priceOf(salePrice))}${saleStatus === 0 ? ' (售罄)' : ''}`;
}

interface BuyLimitProps {
  editor: MultiSpecEditor;
  group: AttrGroup;
  bound: 'min' | 'max';
}

const BOUNDS = {
  min: { name: '最少选择数量', word: '最少选' },
  max: { name: '最多选择数量', word: '最多选' },
};
const LIMITS = Array.from({ length: 20 }, (_, index) => index + 1);

/** The fewest or the most options of the group that one order may hold. */
function BuyLimit({ editor, group, bound }: BuyLimitProps) {
  const { mustSelect, minBuyLimit, maxBuyLimit } = group;
  const isMin = bound === 'min';
  const disabled = isMin && !mustSelect;
  const limit = isMin ? minBuyLimit : maxBuyLimit;
  const { name, word } = BOUNDS[bound];

  const choose = () =>
    showOptions(
      `请选择${name}`,
      [...(isMin ? [] : [undefined]), ...LIMITS].map((value) => ({
        label: String(value ?? '不限'),
        isChosen: value === limit,
        onPress: () => editor.setBuyLimit(group, bound, value),
      })),
      '关闭',
    );

  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={name}
      accessibilityState={{ disabled }}
      disabled={disabled}
      onPress={choose}
      style={styles.limit}
    >
      <Text style={[styles.limitText, disabled && styles.idle]}>
        {word}：{disabled ? '不限' : (limit ?? '不限')}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  switch: { alignSelf: 'flex-end' },
  limits: {
    minHeight: 56,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: SPACE.l,
    borderBottomWidth: 1,
    borderBottomColor: SHADE.line,
  },
  limitsHead: { flexGrow: 1, flexDirection: 'row', alignItems: 'center', gap: SPACE.xs },
  name: { color: INK.text, fontSize: TEXT.body },
  limit: { minHeight: TOUCH, justifyContent: 'center' },
  limitText: { color: INK.text, fontSize: TEXT.small },
  idle: { color: INK.secondary },
});
