import type { ComponentType } from 'react';
import { lazyNamed } from '../ui/lazyNamed';
import type { PageViews, Way } from '../ui/pages';
import { TabPage } from '../ui/TabPage';
import { AccountPage } from './home/AccountPage';
import type { MinePage } from './minePages';
import { ShopManagementPage } from './shop/ShopManagementPage';
import { ShopTextPage } from './shop/ShopTextPage';

/** The pages of 我的. Those that one seldom opens load then. */
export const MINE_VIEWS = {
  店铺管理: (_, way) => <ShopManagementPage onOpen={way.open} onBack={way.back} />,
  shopText: ({ field }, way) => (
    <ShopTextPage field={field} onBack={way.back} isHere={way.isHere} />
  ),
  businessHours: page(() => import('./hours/ShopBusinessHoursScreen'), 'ShopBusinessHoursScreen'),
  manageCategory: page(
    () => import('./category/ShopManageCategoryScreen'),
    'ShopManageCategoryScreen',
  ),
  saasAddress: page(() => import('./address/SaasShopAddressScreen'), 'SaasShopAddressScreen'),
  shopAlbum: page(() => import('./album/ShopAlbumScreen'), 'ShopAlbumScreen'),
  delivery: page(() => import('./delivery/ShopDeliveryScreen'), 'ShopDeliveryScreen'),
  aptitude: page(() => import('./licences/ShopAptitudeUploadScreen'), 'ShopAptitudeUploadScreen'),
  打印设置: page(() => import('./printer/PrinterSettingsScreen'), 'PrinterSettingsScreen'),
  扫码点餐: page(() => import('./tableCodes/ScanTableScreen'), 'ScanTableScreen'),
  联系业务经理: (_, way) => (
    <BusinessManagerPage
      onStartChat={(conversation) => way.open({ name: 'managerChat', conversation })}
      onBack={way.back}
    />
  ),
  managerChat: ({ conversation }, way) => (
    <MerchantChatScreen conversation={conversation} onBack={way.back} />
  ),
  当前账号: (_, way) => <AccountPage onBack={way.back} />,
  意见反馈: page(() => import('./feedback/FeedbackScreen'), 'FeedbackScreen'),
  我的收款账户: page(() => import('./bankAccount/SaasBankAccountScreen'), 'SaasBankAccountScreen'),
  合作费用与sass推广: page(() => import('./cooperation/CostSharePage'), 'CostSharePage'),
  我的合作协议: page(() => import('./cooperation/AgreementPage'), 'AgreementPage'),
  守苑人打款明细: page(() => import('./payouts/PayoutsPage'), 'PayoutsPage'),
  支付宝账号: page(() => import('./payouts/AliPayoutPage'), 'AliPayoutPage'),
  unknown: ({ title }, way) => <TabPage title={title} onBack={way.back} />,
} satisfies Partial<PageViews<MinePage>>;

const BusinessManagerPage = lazyNamed(
  () => import('./manager/BusinessManagerPage'),
  'BusinessManagerPage',
);

const MerchantChatScreen = lazyNamed(
  () => import('../messaging/chat/MerchantChatScreen'),
  'MerchantChatScreen',
);

/** A page from which one only goes back. */
function page<Name extends string>(
  load: () => Promise<Record<Name, ComponentType<{ onBack: () => void }>>>,
  name: Name,
) {
  const Page = lazyNamed(load, name);
  return (_: unknown, way: Way<MinePage>) => <Page onBack={way.back} />;
}
