import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useStore } from 'zustand';
import { Button } from '../../ui/Button';
import { FormScrollView } from '../../ui/forms/FormScrollView';
import { PageFooter } from '../../ui/PageFooter';
import { SPACE } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import { AddOnCard } from './AddOnCard';
import { AttributeCard } from './AttributeCard';
import type { AttrGroup, AttrOption } from './attrGroup';
import { EditorSection } from './EditorSection';
import {
  createMultiSpecEditor,
  type GroupList,
  type MultiSpecEditorState,
} from './multiSpecEditor';
import { OptionDialog } from './OptionDialog';
import { SpecLineCard } from './SpecLineCard';

interface OnboardingGoodsMultiSpecScreenProps {
  initial: MultiSpecEditorState;
  /** Leaves the page; without a save before it, what was changed is gone. */
  onBack: () => void;
  onSave: (edited: MultiSpecEditorState) => void;
}

/** Edits the sizes, flavours and add-ons of one dish. */
export function OnboardingGoodsMultiSpecScreen({
  initial,
  onBack,
  onSave,
}: OnboardingGoodsMultiSpecScreenProps) {
  const [editor] = useState(() => createMultiSpecEditor(initial));
  const { specLines, attrNoFeed, attrFeed } = useStore(editor.store);
  const [opened, setOpened] = useState<OpenedOption>();

  const save = () => {
    if (!editor.validate()) return;
    onSave(editor.store.getState());
    onBack();
  };

  return (
    <TabPage title="多规格属性" onBack={onBack}>
      <FormScrollView style={styles.page} contentContainerStyle={styles.content}>
        <EditorSection
          title="商品规格设置"
          isRequired
          example="可设置如「大杯 / 中杯」等不同规格；售价必填，库存留空表示不限库存；多规格时规格名不可为「默认」。"
          addText="添加规格"
          onAdd={editor.addSpecLine}
        >
          {specLines.map((line, index) => (
            <SpecLineCard
              key={line.key}
              place={index + 1}
              line={line}
              onChange={(change) => editor.changeSpecLine(line.key, change)}
              onRemove={specLines.length > 1 ? () => editor.removeSpecLine(line.key) : undefined}
            />
          ))}
        </EditorSection>
        <EditorSection
          title="商品属性设置（非必填）"
          example="如「甜度」下设「无糖 / 少糖 / 全糖」等，顾客下单必选其一。"
          addText="添加属性"
          onAdd={() => editor.addAttrGroup('attrNoFeed')}
        >
          {attrNoFeed.map((group, index) => (
            <AttributeCard
              key={group.id}
              editor={editor}
              place={index + 1}
              group={group}
              onOpenOption={(option) => setOpened({ list: 'attrNoFeed', group, option })}
            />
          ))}
        </EditorSection>
        <EditorSection
          title="添加加料（非必填）"
          example="如「加小料」组内含「椰果 2元」「珍珠 3元」等加价项。"
          addText="添加加料"
          onAdd={() => editor.addAttrGroup('attrFeed')}
        >
          {attrFeed.map((group, index) => (
            <AddOnCard
              key={group.id}
              editor={editor}
              place={index + 1}
              group={group}
              onOpenOption={(option) => setOpened({ list: 'attrFeed', group, option })}
            />
          ))}
        </EditorSection>
      </FormScrollView>
      <PageFooter>
        <Button label="保存" onPress={save} />
      </PageFooter>
      {opened && (
        <OptionDialog
          isAddOn={opened.list === 'attrFeed'}
          option={opened.option}
          onSave={(option) => editor.putOption(opened.list, opened.group, option)}
          onClose={() => setOpened(undefined)}
        />
      )}
    </TabPage>
  );
}

interface OpenedOption {
  list: GroupList;
  group: AttrGroup;
  /** Missing for a new one. */
  option?: AttrOption;
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  content: { padding: SPACE.m, paddingBottom: SPACE.xxl, gap: SPACE.m },
});
