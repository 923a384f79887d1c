import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { fetchManageCategoryList, type ManageCategory } from '../../api/shop/shopProfile';
import { readToEdit, useActing } from '../../records/underWay';
import { account, useAccount } from '../../shop/account';
import { Button } from '../../ui/Button';
import { FormScrollView } from '../../ui/forms/FormScrollView';
import { SearchField } from '../../ui/forms/SearchField';
import { useTyped } from '../../ui/forms/useTyped';
import { Opened } from '../../ui/Loaded';
import { RowCard } from '../../ui/lists/ValueRow';
import { PageFooter } from '../../ui/PageFooter';
import { INK, SHADE, SPACE, TEXT } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import { HOURS } from '../hours/businessHours';
import { CATEGORY, categoryOfShop, findCategories, saveCategory } from './manageCategory';

/** What kind of business the shop is in. */
export function ShopManageCategoryScreen({ onBack }: { onBack: () => void }) {
  return (
    <TabPage title="选择经营品类" onBack={onBack}>
      {/* Opening hours that are still being saved bring along the category of before. */}
      <Opened by={() => readToEdit(HOURS, fetchManageCategoryList)}>
        {(categories) => <CategoryChoice categories={categories} onSaved={onBack} />}
      </Opened>
    </TabPage>
  );
}

interface CategoryChoiceProps {
  categories: readonly ManageCategory[];
  onSaved: () => void;
}

function CategoryChoice({ categories, onSaved }: CategoryChoiceProps) {
  const ofShop = categoryOfShop(categories, useAccount());
  const [chosen, setChosen, isTouched] = useTyped(ofShop, account.load);
  const [typed, setTyped] = useState('');
  const isSaving = useActing(CATEGORY) !== undefined;
  const found = findCategories(categories, typed);

  return (
    <>
      <View style={styles.search}>
        <SearchField
          autoFocus={false}
          label="搜索品类"
          placeholder="搜索品类"
          value={typed}
          onChangeText={setTyped}
        />
      </View>
      <FormScrollView isSaving={isSaving} contentContainerStyle={styles.content}>
        <RowCard>
          {found.length === 0 && (
            <Text style={styles.nothing}>{typed.trim() ? '未找到匹配品类' : '暂无经营品类'}</Text>
          )}
          {found.map((category) => (
            <CategoryRow
              key={category.manage_category_id}
              name={category.manage_category_name}
              isChosen={category.manage_category_id === chosen?.manage_category_id}
              onChoose={() => setChosen(category)}
            />
          ))}
        </RowCard>
      </FormScrollView>
      <PageFooter>
        <Button
          label={isSaving ? '保存中...' : '确认'}
          accessibilityLabel="确认"
          busy={isSaving}
          disabled={!chosen}
          onPress={() => (chosen && isTouched ? saveCategory(chosen, onSaved) : onSaved())}
        />
      </PageFooter>
    </>
  );
}

interface CategoryRowProps {
  name: string;
  isChosen: boolean;
  onChoose: () => void;
}

function CategoryRow({ name, isChosen, onChoose }: CategoryRowProps) {
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityLabel={name}
      accessibilityState={{ checked: isChosen }}
      onPress={onChoose}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <Text style={[styles.name, isChosen && styles.chosen]}>{name}</Text>
      {isChosen && <Text style={styles.chosen}>✓</Text>}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  search: { paddingHorizontal: SPACE.m, paddingVertical: SPACE.m, backgroundColor: SHADE.white },
  content: { padding: SPACE.m },
  nothing: {
    padding: SPACE.xl,
    color: INK.secondary,
    fontSize: TEXT.body,
    textAlign: 'center',
  },
  row: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.m,
    paddingHorizontal: SPACE.l,
    borderBottomWidth: 1,
    borderBottomColor: SHADE.line,
  },
  pressed: { backgroundColor: SHADE.ground },
  name: { flex: 1, color: INK.text, fontSize: TEXT.body },
  chosen: { color: INK.link, fontSize: TEXT.body, fontWeight: '600' },
});
