import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getAccountRoles } from '../../api/accounts/accountRoles';
import type { DeliveryStaff } from '../../api/shop/deliveryStaff';
import { account, useAccount } from '../../shop/account';
import { type MapPoint, pointOfTexts } from '../../shop/map/mapPoint';
import { showTip } from '../../ui/dialogs';
import { lazyNamed } from '../../ui/lazyNamed';
import { RowCard, ValueRow } from '../../ui/lists/ValueRow';
import { createPages, PageStack } from '../../ui/pages';
import { SPACE } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import { DeliveryAreasPage } from './DeliveryAreasPage';
import { DeliveryStaffForm } from './DeliveryStaffForm';
import { DeliveryStaffList } from './DeliveryStaffList';
import type { DeliveryAreas } from './deliveryAreas';
import { createStaffList } from './deliveryStaff';

type DeliveryPage =
  | { name: 'areas' }
  | { name: 'drawing'; areas: DeliveryAreas; tier: number; shop: MapPoint }
  | { name: 'staff' }
  | { name: 'member'; member?: DeliveryStaff };

/** 设置配送信息: how far the shop delivers, for what fee, and who does it. */
export function ShopDeliveryScreen({ onBack }: { onBack: () => void }) {
  const [pages] = useState(() => createPages<DeliveryPage>());
  const [staff] = useState(createStaffList);
  const merchant = useAccount();
  useEffect(() => void account.load(), []);

  function openStaff() {
    void staff.reload();
    pages.open({ name: 'staff' });
  }

  function draw(areas: DeliveryAreas, tier: number, open: (page: DeliveryPage) => void) {
    const shop = pointOfTexts(merchant?.latitude, merchant?.longitude);
    if (shop) open({ name: 'drawing', areas, tier, shop });
    else showTip('提示', '当前店铺未设置经纬度，请联系客服进行设置');
  }

  return (
    <>
      <TabPage title="设置配送信息" onBack={onBack}>
        <View style={styles.page}>
          <RowCard>
            <ValueRow
              title="设置配送区域"
              accessibilityLabel="设置配送区域，含起送价与配送范围"
              onPress={() => pages.open({ name: 'areas' })}
            />
            {!getAccountRoles(merchant).isGroveKeeper && (
              <ValueRow title="管理配送人员" onPress={openStaff} />
            )}
          </RowCard>
        </View>
      </TabPage>
      <PageStack
        pages={pages}
        views={{
          areas: (_, way) => (
            <DeliveryAreasPage
              onDraw={(areas, tier) => draw(areas, tier, way.open)}
              onBack={way.back}
            />
          ),
          drawing: ({ areas, tier, shop }, way) => (
            <DeliveryAreaDrawScreen
              shop={shop}
              initialArea={areas.store.getState().tiers[tier]?.area ?? []}
              onSave={(area) => areas.setArea(tier, area)}
              onBack={way.back}
            />
          ),
          staff: (_, way) => (
            <DeliveryStaffList
              staff={staff}
              onOpen={(member) => way.open({ name: 'member', member })}
              onBack={way.back}
            />
          ),
          member: ({ member }, way) => (
            <DeliveryStaffForm staff={staff} member={member} onBack={way.back} />
          ),
        }}
      />
    </>
  );
}

const DeliveryAreaDrawScreen = lazyNamed(
  () => import('./DeliveryAreaDrawScreen'),
  'DeliveryAreaDrawScreen',
);

const styles = StyleSheet.create({
  page: { padding: SPACE.m },
});
