import { ComingPage } from '../ui/ComingPage';

interface ShopDecorationStandaloneFlowProps {
  onCloseStandaloneShopDecoration: () => void;
}

/** The decoration task of the store-opening hub. */
export function ShopDecorationStandaloneFlow({
  onCloseStandaloneShopDecoration,
}: ShopDecorationStandaloneFlowProps) {
  return (
    <ComingPage
      title="店铺装修"
      subtitle="门面、图片与公告将在这里设置"
      onBack={onCloseStandaloneShopDecoration}
    />
  );
}
