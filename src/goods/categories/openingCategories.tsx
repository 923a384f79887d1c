import { StyleSheet, Text, View } from 'react-native';
import { useActing } from '../../records/underWay';
import { showOptions } from '../../ui/actionSheet';
import { Button } from '../../ui/Button';
import { INK, TEXT } from '../../ui/palette';
import { isGoodsTagHidden } from '../hub/hubData';
import { categoryOn } from './categories';
import type { CategoriesKind, CategoryRowProps } from './OnboardingShopCategoriesScreen';

/** The categories while a shop is being opened. */
export const OPENING_CATEGORIES: CategoriesKind = {
  Row,
  empty: { title: '暂无分类，点击下方新增', subtitle: '' },
  newTitle: '新建分类',
  nameLabel: '分类名称',
  namePlaceholder: '例如：奶茶',
};

function Row({ desk, category, onEdit }: CategoryRowProps) {
  const { tagCode, tagName = '', sort = '—', goodsList } = category;
  const isHidden = isGoodsTagHidden(category);
  const acting = useActing(categoryOn(tagCode));

  function showSettings(): void {
    showOptions(tagName, [
      { label: '编辑名称', onPress: onEdit },
      { label: isHidden ? '显示' : '隐藏', onPress: () => desk.categories.toggle(category) },
      { label: '删除', onPress: () => desk.categories.remove(category) },
    ]);
  }

  return (
    <>
      <View style={styles.main}>
        <Text style={styles.name}>{tagName.trim() || '未命名'}</Text>
        <Text style={styles.facts}>
          {goodsList.length} 个商品 · 排序 {sort}
          {isHidden && ' · 已隐藏'}
        </Text>
      </View>
      <Button
        look="text"
        size="small"
        label="设置 ›"
        accessibilityLabel={`设置 ${tagName}`}
        busy={acting !== undefined}
        onPress={showSettings}
      />
    </>
  );
}

const styles = StyleSheet.create({
  main: { flex: 1, gap: 2 },
  name: { fontSize: TEXT.body, fontWeight: '600', color: INK.text },
  facts: { fontSize: TEXT.small, color: INK.secondary },
});
