import type { ReactElement } from 'react';
import { useStore } from 'zustand';
import { EmptyStateView } from '../ui/EmptyStateView';
import { TabPage } from '../ui/TabPage';
import type { GoodsDesk, GoodsPage } from './goodsDesk';

/** The pages that are open over the menu. Each draws a `TabPage`; `desk.back` closes it. */
export function GoodsPages({ desk }: { desk: GoodsDesk }) {
  return useStore(desk.pages).map((page) => <OpenPage key={page.screen} desk={desk} page={page} />);
}

function OpenPage({ desk, page }: { desk: GoodsDesk; page: GoodsPage }): ReactElement {
  const coming = (title: string) => (
    <TabPage title={title} onBack={desk.back}>
      <EmptyStateView title={`${title}即将开放`} />
    </TabPage>
  );
  switch (page.screen) {
    case 'ai':
      return coming('拍菜单');
    case 'goodsSort':
      return coming('商品排序');
    case 'goodsSearch':
      return coming('搜索商品');
    case 'categories':
      return coming('商品分类');
    case 'categorySort':
      return coming('分类排序');
    case 'categoryEdit':
      return coming('编辑分类');
    case 'goodsAdd':
      return coming('新建商品');
    case 'goodsEdit':
      return coming('编辑商品');
    case 'goodsSpecManage':
      return coming('规格管理');
  }
}
