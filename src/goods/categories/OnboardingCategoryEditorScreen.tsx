import { StyleSheet } from 'react-native';
import { useStore } from 'zustand';
import { useActing } from '../../records/underWay';
import { Button } from '../../ui/Button';
import { Field, FieldCard, FieldInput } from '../../ui/forms/Field';
import { FormScrollView } from '../../ui/forms/FormScrollView';
import { useTyped } from '../../ui/forms/useTyped';
import { PageFooter } from '../../ui/PageFooter';
import { SPACE } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import type { GoodsDesk } from '../goodsDesk';
import { categoryOn } from './categories';
import type { CategoriesKind } from './OnboardingShopCategoriesScreen';

interface OnboardingCategoryEditorScreenProps {
  desk: GoodsDesk;
  kind: CategoriesKind;
  /** Without it, a new category. */
  editing?: { tagCode: string; tagName: string };
  onBack: () => void;
}

export function OnboardingCategoryEditorScreen({
  desk,
  kind,
  editing,
  onBack,
}: OnboardingCategoryEditorScreenProps) {
  const known = useStore(desk.menu.store, ({ items }) => {
    return items.find(({ tagCode }) => tagCode && tagCode === editing?.tagCode)?.tagName;
  });
  const [name, setName, isTouched] = useTyped(
    known ?? editing?.tagName ?? '',
    () => editing && desk.menu.readCategories(),
  );
  const isSaving = useActing(categoryOn(editing?.tagCode, name.trim())) !== undefined;

  async function save(): Promise<void> {
    const category = { tagCode: editing?.tagCode, businessType: desk.businessType() };
    const isSaved = editing && !isTouched;
    if (isSaved || (await desk.categories.save(category, name))) onBack();
  }

  return (
    <TabPage title={editing ? '编辑分类' : kind.newTitle} onBack={onBack}>
      <FormScrollView style={styles.page} contentContainerStyle={styles.content}>
        <FieldCard>
          <Field name={kind.nameLabel} isRequired>
            <FieldInput
              accessibilityLabel="分类名称"
              placeholder={kind.namePlaceholder}
              maxLength={kind.nameMax}
              autoFocus
              returnKeyType="done"
              value={name}
              onChangeText={setName}
              onSubmitEditing={save}
            />
          </Field>
        </FieldCard>
      </FormScrollView>
      <PageFooter>
        <Button
          label="保存"
          accessibilityLabel={editing ? '保存分类修改' : '保存新建分类'}
          busy={isSaving}
          onPress={save}
        />
      </PageFooter>
    </TabPage>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  content: { padding: SPACE.m },
});
