import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { packagePaid } from '../../settlement/packages/paymentMarks';
import { RowList } from '../../ui/lists/RowList';
import { useReturn } from '../../ui/Place';
import { SPACE } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import type { PanelPageProps } from '../operationPanel';
import { PurchaseCard } from './PurchaseCard';
import type { Packages, PackagesPages } from './packages';

/** The packages that the shop ordered, paid or not. */
export function PurchasesPage({ model, panel }: PanelPageProps<Packages, PackagesPages>) {
  const { purchases } = model;
  useEffect(() => void purchases.reload(), [purchases]);
  useReturn(purchases.reload);
  useEffect(() => packagePaid.listen(purchases.reload), [purchases]);

  return (
    <TabPage
      title="购买记录"
      onBack={() => panel.show({ name: 'main' })}
      onUncovered={purchases.reload}
    >
      <RowList
        name="购买记录"
        rows={purchases}
        renderRow={(purchase) => (
          <PurchaseCard
            purchase={purchase}
            onOpen={() => panel.open({ name: 'payRecordDetail', purchase })}
            onPay={(orderId) => panel.open({ name: 'benefitPayOrder', orderId, booked: purchase })}
          />
        )}
        empty={NO_PURCHASES}
        firstRows={12}
        contentStyle={styles.list}
      />
    </TabPage>
  );
}

const NO_PURCHASES = {
  title: '暂无记录',
  subtitle: '购买推广套餐成功后，记录将显示在此',
  accessibilityLabel: '暂无推广套餐购买记录。购买推广套餐成功后，记录将显示在此',
  loadingLabel: '推广套餐购买记录加载中',
  loadingStyle: 'card',
} as const;

const styles = StyleSheet.create({ list: { padding: SPACE.m, gap: SPACE.m } });
