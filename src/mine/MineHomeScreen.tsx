import { useEffect, useLayoutEffect, useState } from 'react';
import { MerchantChatScreen } from '../messaging/chat/MerchantChatScreen';
import { account } from '../shop/account';
import { ComingPage } from '../ui/ComingPage';
import { runOptionalCallback } from '../ui/handlers';
import { createPages, PageStack, type PageViews, type Way } from '../ui/pages';
import { TabHome, TabPage } from '../ui/TabPage';
import { SaasShopAddressScreen } from './address/SaasShopAddressScreen';
import { ShopAlbumScreen } from './album/ShopAlbumScreen';
import { ShopManageCategoryScreen } from './category/ShopManageCategoryScreen';
import { AgreementPage } from './cooperation/AgreementPage';
import { CostSharePage } from './cooperation/CostSharePage';
import { ShopDeliveryScreen } from './delivery/ShopDeliveryScreen';
import { FeedbackScreen } from './feedback/FeedbackScreen';
import { AccountPage } from './home/AccountPage';
import { MineHomePage } from './home/MineHomePage';
import { ShopBusinessHoursScreen } from './hours/ShopBusinessHoursScreen';
import { ShopAptitudeUploadScreen } from './licences/ShopAptitudeUploadScreen';
import { BusinessManagerPage } from './manager/BusinessManagerPage';
import { followMineLinks, type MinePage } from './minePages';
import { PrinterSettingsScreen } from './printer/PrinterSettingsScreen';
import { LogoutSubPage } from './settings/LogoutSubPage';
import { SettingsScreen } from './settings/SettingsScreen';
import { SoftwareInfoPage } from './settings/SoftwareInfoPage';
import { VoicePage } from './settings/VoicePage';
import { ShopManagementPage } from './shop/ShopManagementPage';
import { ShopTextPage } from './shop/ShopTextPage';

interface MineHomeScreenProps {
  onLogout: () => unknown;
}

/** The merchant's own tab: the shop, its people, its papers and its money. */
export function MineHomeScreen({ onLogout }: MineHomeScreenProps) {
  const [pages] = useState(() => createPages<MinePage>());
  useLayoutEffect(() => followMineLinks(pages), [pages]);
  useEffect(() => void account.load(), []);

  function logOut() {
    pages.close();
    runOptionalCallback(onLogout);
  }

  return (
    <>
      <TabHome>
        <MineHomePage onOpen={pages.open} />
      </TabHome>
      <PageStack
        pages={pages}
        views={{
          ...VIEWS,
          settings: (_, way) => (
            <SettingsScreen
              onOpen={(name) => way.open({ name })}
              onLogout={logOut}
              onBack={way.back}
            />
          ),
          voice: (_, way) => <VoicePage onBack={way.back} />,
          softwareInfo: (_, way) => <SoftwareInfoPage onBack={way.back} />,
          deleteAccount: (_, way) => <LogoutSubPage onLogout={logOut} onBack={way.back} />,
        }}
      />
    </>
  );
}

const VIEWS = {
  店铺管理: (_, way) => <ShopManagementPage onOpen={way.open} onBack={way.back} />,
  shopText: ({ field }, way) => <ShopTextPage field={field} onBack={way.back} />,
  businessHours: (_, way) => <ShopBusinessHoursScreen onBack={way.back} />,
  manageCategory: (_, way) => <ShopManageCategoryScreen onBack={way.back} />,
  saasAddress: (_, way) => <SaasShopAddressScreen onBack={way.back} />,
  shopAlbum: (_, way) => <ShopAlbumScreen onBack={way.back} />,
  delivery: (_, way) => <ShopDeliveryScreen onBack={way.back} />,
  aptitude: (_, way) => <ShopAptitudeUploadScreen onBack={way.back} />,
  打印设置: (_, way) => <PrinterSettingsScreen onBack={way.back} />,
  扫码点餐: coming('扫码点餐'),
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
  意见反馈: (_, way) => <FeedbackScreen onBack={way.back} />,
  我的收款账户: coming('我的收款账户'),
  合作费用与sass推广: (_, way) => <CostSharePage onBack={way.back} />,
  我的合作协议: (_, way) => <AgreementPage onBack={way.back} />,
  守苑人打款明细: coming('打款明细'),
  支付宝账号: coming('支付宝账号'),
  unknown: ({ title }, way) => <TabPage title={title} onBack={way.back} />,
} satisfies Partial<PageViews<MinePage>>;

/** Holds the place of a page that is still being built. */
function coming(title: string) {
  return (_: unknown, way: Way<MinePage>) => <ComingPage title={title} onBack={way.back} />;
}
