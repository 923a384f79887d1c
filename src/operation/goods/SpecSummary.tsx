import { StyleSheet, Text, View } from 'react-native';
import type { AttrGroup, AttrOption } from '../../goods/editor/attrGroup';
import type { MultiSpecEditorState } from '../../goods/editor/multiSpecEditor';
import { DEFAULT_SPEC_NAME, priceOf, type SpecLine } from '../../goods/editor/specLine';
import { Field, FieldButton, FieldCard } from '../../ui/forms/Field';
import { INK, SPACE, TEXT } from '../../ui/palette';
import { WordChips } from '../../ui/WordChips';

interface SpecSummaryProps {
  specs: MultiSpecEditorState;
  onEdit: () => void;
}

/** The sizes, flavours and add-ons of a dish at a glance. A press on a heading edits them. */
export function SpecSummary({ specs, onEdit }: SpecSummaryProps) {
  const { specLines, attrNoFeed, attrFeed } = specs;
  return (
    <FieldCard>
      <Heading name="规格" onEdit={onEdit} />
      {specLines.map((line) => (
        <View key={line.key} style={styles.words}>
          <WordChips words={lineTexts(line)} />
        </View>
      ))}
      <Heading name="属性" onEdit={onEdit} />
      <Groups groups={attrNoFeed} name="属性" nothing="暂无普通属性" textOf={attributeText} />
      <Heading name="加料" onEdit={onEdit} />
      <Groups
        groups={attrFeed}
        name="加料组"
        nothing="暂无加料属性"
        textOf={({ name, salePrice }) => `${name} ¥${price(salePrice)}`}
      />
    </FieldCard>
  );
}

function Heading({ name, onEdit }: { name: string; onEdit: () => void }) {
  return (
    <Field name={name}>
      <FieldButton accessibilityLabel={`编辑${name}`} placeholder="" onPress={onEdit} />
    </Field>
  );
}

interface GroupsProps {
  groups: readonly AttrGroup[];
  name: string;
  nothing: string;
  textOf: (option: AttrOption) => string;
}

function Groups({ groups, name, nothing, textOf }: GroupsProps) {
  if (groups.length === 0) return <Text style={styles.nothing}>{nothing}</Text>;
  return groups.map(({ id, attributeTypeName, options }, index) => {
    const named = options.filter((option) => option.name.trim());
    return (
      <View key={id}>
        <Text style={styles.group}>{attributeTypeName.trim() || `${name}${index + 1}`}</Text>
        {named.length > 0 ? (
          <View style={styles.words}>
            <WordChips words={named.map(textOf)} />
          </View>
        ) : (
          <Text style={styles.nothing}>暂无选项</Text>
        )}
      </View>
    );
  });
}

function lineTexts({ specification, salePrice, stock }: SpecLine): string[] {
  return [
    specification.trim() || DEFAULT_SPEC_NAME,
    `售价：¥${price(salePrice)}`,
    `库存：${stock || '不限制'}`,
  ];
}

/** An attribute seldom costs anything. */
function attributeText({ name, salePrice }: AttrOption): string {
  const amount = priceOf(salePrice) ?? 0;
  return amount > 0 ? `${name} ¥${amount.toFixed(2)}` : name;
}

/** Without decimals when it is whole. */
function price(text: string): string {
  const amount = priceOf(text) ?? 0;
  return Number.isInteger(amount) ? String(amount) : amount.toFixed(2);
}

const styles = StyleSheet.create({
  words: { paddingVertical: SPACE.s },
  group: { paddingTop: SPACE.s, color: INK.secondary, fontSize: TEXT.small },
  nothing: { paddingVertical: SPACE.m, color: INK.secondary, fontSize: TEXT.small },
});
