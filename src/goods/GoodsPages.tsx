import { PageStack } from '../ui/pages';
import { OnboardingCategoryEditorScreen } from './categories/OnboardingCategoryEditorScreen';
import {
  type CategoriesKind,
  OnboardingShopCategoriesScreen,
} from './categories/OnboardingShopCategoriesScreen';
import { OPENING_CATEGORIES } from './categories/openingCategories';
import { OnboardingGoodsMultiSpecScreen } from './editor/OnboardingGoodsMultiSpecScreen';
import { type GoodsFormKind, GoodsFormPage } from './form/GoodsFormPage';
import { OPENING_GOODS_FORM } from './form/openingGoodsForm';
import type { GoodsDesk } from './goodsDesk';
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
  /** The count that 规格管理 sends with a stock without limit. */
  unlimitedStock?: number;
}

/** The pages that are open over the menu. */
export function GoodsPages({
  desk,
  form = OPENING_GOODS_FORM,
  categories = OPENING_CATEGORIES,
  unlimitedStock = 0,
}: GoodsPagesProps) {
  return (
    <PageStack
      pages={desk.pages}
      views={{
        ai: (_, way) => <OnboardingAiMenuStandalone desk={desk} onBack={way.back} />,
        goodsSort: (_, way) => <OnboardingGoodsSortScreen desk={desk} onBack={way.back} />,
        goodsSearch: (_, way) => <GoodsSearchPage desk={desk} way={way} />,
        categories: (_, way) => (
          <OnboardingShopCategoriesScreen desk={desk} way={way} kind={categories} />
        ),
        categorySort: (_, way) => <OnboardingCategorySortScreen desk={desk} onBack={way.back} />,
        categoryEdit: ({ editing }, way) => (
          <OnboardingCategoryEditorScreen
            desk={desk}
            kind={categories}
            editing={editing}
            onBack={way.back}
          />
        ),
        goodsAdd: (_, way) => <GoodsFormPage desk={desk} way={way} kind={form} />,
        goodsEdit: ({ gdCode }, way) => (
          <GoodsFormPage desk={desk} way={way} kind={form} gdCode={gdCode} />
        ),
        goodsMultiSpec: ({ specs, onSave }, way) => (
          <OnboardingGoodsMultiSpecScreen initial={specs} onSave={onSave} onBack={way.back} />
        ),
        goodsSpecManage: ({ gdCode }, way) => (
          <SpecManagePage desk={desk} way={way} gdCode={gdCode} unlimitedStock={unlimitedStock} />
        ),
      }}
    />
  );
}
