import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import type { GoodsTagGroup } from '../../api/goods/goods';
import { isWholeCatalogue } from '../../api/goods/goodsCatalogue';
import { BarButton } from '../../ui/BarButton';
import { Button } from '../../ui/Button';
import type { EmptyListTexts } from '../../ui/lists/EmptyList';
import { RowList } from '../../ui/lists/RowList';
import { PageFooter } from '../../ui/PageFooter';
import { CARD, SPACE } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import type { GoodsDesk, GoodsWay } from '../goodsDesk';

/** Where the page differs between a shop that is being opened and the operations tab. */
export interface CategoriesKind {
  /** A category, and what one can do with it. */
  Row: ComponentType<CategoryRowProps>;
  empty: EmptyListTexts;
  newTitle: string;
  nameLabel: string;
  namePlaceholder: string;
  nameMax?: number;
}

export interface CategoryRowProps {
  desk: GoodsDesk;
  category: GoodsTagGroup;
  onEdit: () => void;
}

interface OnboardingShopCategoriesScreenProps {
  desk: GoodsDesk;
  way: GoodsWay;
  kind: CategoriesKind;
}

export function OnboardingShopCategoriesScreen({
  desk,
  way,
  kind: { Row, empty },
}: OnboardingShopCategoriesScreenProps) {
  return (
    <TabPage
      title="商品分类"
      onBack={way.back}
      rightButton={
        <BarButton
          label="排序"
          accessibilityLabel="分类排序"
          onPress={() => way.open({ name: 'categorySort' })}
        />
      }
    >
      <RowList
        name="商品分类"
        rows={desk.menu}
        filter={(category) => !isWholeCatalogue(category)}
        renderRow={(category) => {
          const { tagCode = '', tagName = '' } = category;
          const editing = { tagCode, tagName };
          return (
            <View style={styles.row}>
              <Row
                desk={desk}
                category={category}
                onEdit={() => way.open({ name: 'categoryEdit', editing })}
              />
            </View>
          );
        }}
        empty={{ loadingLabel: '商品分类列表加载中', ...empty }}
        contentStyle={styles.list}
      />
      <PageFooter>
        <Button
          label="新增分类"
          accessibilityLabel="新增商品分类"
          onPress={() => way.open({ name: 'categoryEdit' })}
        />
      </PageFooter>
    </TabPage>
  );
}

const styles = StyleSheet.create({
  list: { padding: SPACE.m, gap: SPACE.s },
  row: {
    ...CARD,
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.s,
    paddingVertical: SPACE.s,
    paddingLeft: SPACE.l,
    // The buttons bring their own.
    paddingRight: SPACE.xs,
  },
});
