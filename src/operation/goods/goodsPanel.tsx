import { useStore } from 'zustand';
import { GoodsPages } from '../../goods/GoodsPages';
import { createGoodsDesk, type GoodsDesk } from '../../goods/goodsDesk';
import { MOST_STOCK } from '../../goods/goodsState';
import { MenuBarButtons } from '../../goods/hub/MenuBarButtons';
import { MenuColumns } from '../../goods/hub/MenuColumns';
import { OnboardingGoodsHubScreen } from '../../goods/hub/OnboardingGoodsHubScreen';
import { useGoodsDesk } from '../../goods/useGoodsDesk';
import { TabPage } from '../../ui/TabPage';
import { operationAccount } from '../operationAccount';
import { operationPanel, type PanelPageProps } from '../operationPanel';
import { PANEL_CATEGORIES } from './panelCategories';
import { PANEL_GOODS_FORM } from './panelGoodsForm';

/** The menu of a shop that trades. */
export const panel = operationPanel<GoodsDesk>({
  create: () => createGoodsDesk(operationAccount),
  pages: { main: GoodsPanel },
  leave: (desk) => desk.leave(),
});

function GoodsPanel({ model: desk, panel: way }: PanelPageProps<GoodsDesk>) {
  useGoodsDesk(desk);
  const { isReady, roles, requestType } = useStore(desk.account);
  const hasHub = isReady && !roles.isCampusCateringGoods;
  return (
    <>
      {hasHub ? (
        <TabPage hideNavigationBar onBack={way.back}>
          <OnboardingGoodsHubScreen desk={desk} onBack={way.back} backLabel="返回店铺运营" />
        </TabPage>
      ) : (
        <TabPage
          title="商品管理"
          onBack={way.back}
          rightButton={
            <MenuBarButtons
              desk={desk}
              searchLabel="搜索商品"
              onSearch={() => desk.pages.open({ name: 'goodsSearch' })}
              canSort={requestType !== '1'}
            />
          }
        >
          <MenuColumns
            desk={desk}
            empty={{
              title: '该分类下暂无商品',
              subtitle: roles.hideGoodsCreate
                ? '此商户类型暂不支持添加商品'
                : '可切换左侧分类或新建商品；下拉列表可刷新',
            }}
          />
        </TabPage>
      )}
      <GoodsPages
        desk={desk}
        form={PANEL_GOODS_FORM}
        categories={PANEL_CATEGORIES}
        unlimitedStock={MOST_STOCK}
      />
    </>
  );
}
