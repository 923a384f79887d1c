import { useAndroidHardwareBack } from '../ui/androidHardwareBack';
import { EmptyStateView } from '../ui/EmptyStateView';
import { SubPageView } from '../ui/SubPageView';

interface ShopDecorationStandaloneFlowProps {
  onCloseStandaloneShopDecoration: () => void;
}

/** The decoration task of the store-opening hub. */
export function ShopDecorationStandaloneFlow({
  onCloseStandaloneShopDecoration,
}: ShopDecorationStandaloneFlowProps) {
  useAndroidHardwareBack(true, () => {
    onCloseStandaloneShopDecoration();
    return true;
  });

  return (
    <SubPageView title="店铺装修" onBack={onCloseStandaloneShopDecoration}>
      <EmptyStateView title="店铺装修即将开放" subtitle="门面、图片与公告将在这里设置" />
    </SubPageView>
  );
}
