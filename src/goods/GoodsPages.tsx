import type { ReactElement } from 'react';
import { useStore } from 'zustand';
import { OnboardingCategoryEditorScreen } from './categories/OnboardingCategoryEditorScreen';
import {
  type CategoriesKind,
  OnboardingShopCategoriesScreen,
} from './categories/OnboardingShopCategoriesScreen';
import { OPENING_CATEGORIES } from './categories/openingCategories';
import { type GoodsFormKind, GoodsFormPage } from './form/GoodsFormPage';
import { OPENING_GOODS_FORM } from './form/openingGoodsForm';
import type { GoodsDesk, GoodsPage } from './goodsDesk';
import { OnboardingAiMenuStandalone } from './menuRecognition/OnboardingAiMenuStandalone';
import { SpecManagePage } from './SpecManagePage';
import { GoodsSearchPage } from './search/GoodsSearchPage';
import { OnboardingCategorySortScreen } from './sort/OnboardingCategorySortScreen';
import { OnboardingGoodsSortScreen } from './sort/OnboardingGoodsSortScreen';

interface GoodsPagesProps {
  desk: GoodsDesk;
  /** Which form a dish is written in. */
  form?: GoodsFormKind;
  /** How categories are arranged. */
  categories?: CategoriesKind;
}

/** The pages that are open over the menu. Each draws a `TabPage`; `desk.back` closes it. */
export function GoodsPages({
  desk,
  form = OPENING_GOODS_FORM,
  categories = OPENING_CATEGORIES,
}: GoodsPagesProps) {
  return useStore(desk.pages).map((page) => (
    <OpenPage key={page.screen} desk={desk} form={form} categories={categories} page={page} />
  ));
}

function OpenPage({
  desk,
  form,
  categories,
  page,
}: Required<GoodsPagesProps> & { page: GoodsPage }): ReactElement {
  switch (page.screen) {
    case 'ai':
      return <OnboardingAiMenuStandalone desk={desk} />;
    case 'goodsSort':
      return <OnboardingGoodsSortScreen desk={desk} />;
    case 'goodsSearch':
      return <GoodsSearchPage desk={desk} />;
    case 'categories':
      return <OnboardingShopCategoriesScreen desk={desk} kind={categories} />;
    case 'categorySort':
      return <OnboardingCategorySortScreen desk={desk} />;
    case 'categoryEdit':
      return (
        <OnboardingCategoryEditorScreen desk={desk} kind={categories} editing={page.editing} />
      );
    case 'goodsAdd':
      return <GoodsFormPage desk={desk} kind={form} />;
    case 'goodsEdit':
      return <GoodsFormPage desk={desk} kind={form} gdCode={page.gdCode} />;
    case 'goodsSpecManage':
      return <SpecManagePage desk={desk} gdCode={page.gdCode} />;
  }
}
