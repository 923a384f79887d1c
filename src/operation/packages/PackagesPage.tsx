import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { BarButton } from '../../ui/BarButton';
import { RowList } from '../../ui/lists/RowList';
import { useReturn } from '../../ui/Place';
import { SPACE } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import type { PanelPageProps } from '../operationPanel';
import { PackageCard } from './PackageCard';
import { type Packages, type PackagesPages, packageKey } from './packages';

export function PackagesPage({ model, panel }: PanelPageProps<Packages, PackagesPages>) {
  const { offers } = model;
  useEffect(() => void offers.reload(), [offers]);
  useReturn(offers.reload);

  return (
    <TabPage
      title="店铺推广"
      rightButton={<BarButton label="购买记录" onPress={() => panel.open({ name: 'payRecord' })} />}
      onBack={panel.back}
      onUncovered={offers.reload}
    >
      <RowList
        name="店铺推广套餐"
        rows={offers}
        renderRow={(offer) => (
          <PackageCard
            offer={offer}
            onOpen={() => {
              model.look(packageKey(offer));
              panel.open({ name: 'package' });
            }}
          />
        )}
        empty={NO_PACKAGES}
        contentStyle={styles.list}
      />
    </TabPage>
  );
}

const NO_PACKAGES = {
  title: '暂无推广套餐',
  subtitle: '下拉刷新或稍后再试，购买成功后将显示可选套餐',
  accessibilityLabel: '暂无店铺推广套餐。下拉刷新或稍后再试，购买成功后将显示可选套餐',
  loadingLabel: '店铺推广套餐加载中',
  loadingStyle: 'card',
} as const;

const styles = StyleSheet.create({ list: { padding: SPACE.m, gap: SPACE.m } });
