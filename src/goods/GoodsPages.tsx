import type { ReactElement } from 'react';
import { useStore } from 'zustand';
import { EmptyStateView } from '../ui/EmptyStateView';
import { TabPage } from '../ui/TabPage';
import { type GoodsFormKind, GoodsFormPage } from './form/GoodsFormPage';
import { OPENING_GOODS_FORM } from './form/openingGoodsForm';
import type { GoodsDesk, GoodsPage } from './goodsDesk';
import { GoodsSearchPage } from './search/GoodsSearchPage';

interface GoodsPagesProps {
  desk: GoodsDesk;
  /** Which form a dish is written in. */
  form?: GoodsFormKind;
}

/** The pages that are open over the menu. Each draws a `TabPage`; `desk.back` closes it. */
export function GoodsPages({ desk, form = OPENING_GOODS_FORM }: GoodsPagesProps) {
  return useStore(desk.pages).map((page) => (
    <OpenPage key={page.screen} desk={desk} form={form} page={page} />
  ));
}

function OpenPage({
  desk,
  form,
  page,
}: Required<GoodsPagesProps> & { page: GoodsPage }): ReactElement {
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
      return <GoodsSearchPage desk={desk} />;
    case 'categories':
      return coming('商品分类');
    case 'categorySort':
      return coming('分类排序');
    case 'categoryEdit':
      return coming('编辑分类');
    case 'goodsAdd':
      return <GoodsFormPage desk={desk} kind={form} />;
    case 'goodsEdit':
      return <GoodsFormPage desk={desk} kind={form} gdCode={page.gdCode} />;
    case 'goodsSpecManage':
      return coming('规格管理');
  }
}
