import { StyleSheet, Text } from 'react-native';
import { categoryOn } from '../../goods/categories/categories';
import type {
  CategoriesKind,
  CategoryRowProps,
} from '../../goods/categories/OnboardingShopCategoriesScreen';
import { isGoodsTagHidden } from '../../goods/hub/hubData';
import { useActing } from '../../records/underWay';
import { Button } from '../../ui/Button';
import { INK, SHADE, TEXT } from '../../ui/palette';

/** The categories in the operations tab. Each row has its own buttons. */
export const PANEL_CATEGORIES: CategoriesKind = {
  Row,
  empty: {
    title: '暂无分类',
    subtitle: '新建商品时可选择分类，或在有权限时通过「管理分类」维护',
  },
  newTitle: '新增分类',
  nameLabel: '分类名称',
  namePlaceholder: '请输入分类名称',
  nameMax: 30,
};

function Row({ desk: { categories }, category, onEdit }: CategoryRowProps) {
  const { tagCode, tagName = '' } = category;
  const acting = useActing(categoryOn(tagCode));
  const isHidden = isGoodsTagHidden(category);
  const button = (label: string, spoken: string, wanted: string, onPress: () => void) => (
    <Button
      look="text"
      size="small"
      label={label}
      accessibilityLabel={`分类 ${tagName || '未命名'}，${spoken}`}
      color={wanted === 'delete' ? SHADE.wrong : undefined}
      busy={acting === wanted}
      disabled={acting !== undefined && acting !== wanted}
      onPress={onPress}
    />
  );
  return (
    <>
      <Text style={[styles.name, isHidden && styles.hidden]}>{tagName.trim() || '未命名'}</Text>
      {button('编辑', '编辑', 'edit', onEdit)}
      {button('删除', '删除', 'delete', () => categories.remove(category))}
      {isHidden
        ? button('显示', '在店铺中显示', '1', () => categories.toggle(category))
        : button('隐藏', '在店铺中隐藏', '0', () => categories.toggle(category))}
    </>
  );
}

const styles = StyleSheet.create({
  name: { flex: 1, fontSize: TEXT.body, fontWeight: '600', color: INK.text },
  hidden: { color: INK.secondary },
});
