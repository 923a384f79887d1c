import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { AttrGroup, AttrOption } from '../../goods/editor/attrGroup';
import type { MultiSpecEditorState } from '../../goods/editor/multiSpecEditor';
import { DEFAULT_SPEC_NAME, priceOf, type SpecLine } from '../../goods/editor/specLine';
import { FieldCard } from '../../ui/forms/Field';
import { INK, SHADE, SPACE, TEXT, TOUCH } from '../../ui/palette';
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
      <Part name="规格" onEdit={onEdit}>
        {specLines.map((line) => (
          <WordChips key={line.key} words={lineTexts(line)} />
        ))}
      </Part>
      <Part name="属性" onEdit={onEdit}>
        <Groups groups={attrNoFeed} name="属性" nothing="暂无普通属性" textOf={attributeText} />
      </Part>
      <Part name="加料" onEdit={onEdit}>
        <Groups
          groups={attrFeed}
          name="加料组"
          nothing="暂无加料属性"
          textOf={({ name, salePrice }) => `${name} ¥${price(salePrice)}`}
        />
      </Part>
    </FieldCard>
  );
}

interface PartProps {
  name: string;
  onEdit: () => void;
  children: ReactNode;
}

function Part({ name, onEdit, children }: PartProps) {
  return (
    <View style={styles.part}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`编辑${name}`}
        onPress={onEdit}
        style={styles.head}
      >
        <Text style={styles.name}>{name}</Text>
        <Text style={styles.arrow}>›</Text>
      </Pressable>
      {children}
    </View>
  );
}

interface GroupsProps {
  groups: readonly AttrGroup[];
  name: string;
  nothing: string;
  textOf: (option: AttrOption) => string;
}

function Groups({ groups, name, nothing, textOf }: GroupsProps) {
  if (groups.length === 0) return <Text style={styles.small}>{nothing}</Text>;
  return groups.map(({ id, attributeTypeName, options }, index) => {
    const named = options.filter((option) => option.name.trim());
    return (
      <View key={id} style={styles.group}>
        <Text style={styles.small}>{attributeTypeName.trim() || `${name}${index + 1}`}</Text>
        {named.length > 0 ? (
          <WordChips words={named.map(textOf)} />
        ) : (
          <Text style={styles.small}>暂无选项</Text>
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
  part: {
    gap: SPACE.s,
    paddingBottom: SPACE.l,
    borderBottomWidth: 1,
    borderBottomColor: SHADE.line,
  },
  head: {
    minHeight: TOUCH,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginBottom: -SPACE.xs,
  },
  name: { color: INK.text, fontSize: TEXT.body },
  arrow: { color: INK.placeholder, fontSize: TEXT.body },
  group: { gap: SPACE.s },
  small: { color: INK.secondary, fontSize: TEXT.small },
});
