import { Field, FieldInput } from '../../ui/forms/Field';
import { ATTR_TYPE_NAME_MAX, type AttrGroup, type AttrOption } from './attrGroup';
import { EditorCard } from './EditorCard';
import type { MultiSpecEditor } from './multiSpecEditor';
import { OptionChips } from './OptionChips';

export interface GroupCardProps {
  editor: MultiSpecEditor;
  /** Counted from 1. */
  place: number;
  group: AttrGroup;
  /** Opens an option, or a new one. */
  onOpenOption: (option?: AttrOption) => void;
}

/** A flavour or the like, of which a customer takes one option. */
export function AttributeCard({ editor, place, group, onOpenOption }: GroupCardProps) {
  const { id, attributeTypeName, options } = group;
  const title = `属性${place}`;
  return (
    <EditorCard title={title} onRemove={() => editor.removeGroup('attrNoFeed', id)}>
      <Field name="属性名称" isRequired>
        <FieldInput
          accessibilityLabel={`${title} 属性名称`}
          autoFocus={attributeTypeName === ''}
          placeholder={`不超过${ATTR_TYPE_NAME_MAX}个字`}
          maxLength={ATTR_TYPE_NAME_MAX}
          value={attributeTypeName}
          onChangeText={(name) => editor.changeGroup('attrNoFeed', id, { attributeTypeName: name })}
        />
      </Field>
      <OptionChips
        title="属性选项"
        owner={title}
        options={options}
        labelOf={({ name }) => name.trim() || '点击编辑'}
        removeLabel="删除选项"
        onAdd={onOpenOption}
        onEdit={onOpenOption}
        onRemove={
          options.length > 1
            ? (option) => editor.removeOption('attrNoFeed', group, option)
            : undefined
        }
      />
    </EditorCard>
  );
}
