import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import type { BenefitPurchaseRecord } from '../../api/packages/benefits';
import { daysText } from '../../settlement/packages/purchases';
import { Field, FieldCard } from '../../ui/forms/Field';
import type { PageNamed } from '../../ui/pages';
import { COLORS, INK, SPACE, TEXT } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import { unbroken } from '../../util/text';
import type { PanelPageProps } from '../operationPanel';
import { paidText, statusText } from './offer';
import { type Packages, type PackagesPages, purchaseKey } from './packages';

export function PurchasePage({
  model,
  page,
  panel,
}: PanelPageProps<Packages, PackagesPages, PageNamed<PackagesPages, 'payRecordDetail'>>) {
  const purchases = useStore(model.purchases.store, ({ items }) => items);
  // It may be paid meanwhile.
  const purchase =
    purchases.find((each) => purchaseKey(each) === purchaseKey(page.purchase)) ?? page.purchase;
  return (
    <TabPage title="订单详情" onBack={panel.back}>
      <ScrollView contentContainerStyle={styles.page}>
        <View accessible accessibilityLabel={spokenDetail(purchase)}>
          <FieldCard>
            <Row name="权益包名称" value={purchase.benefit_name} />
            <Row name="订单状态" value={statusText(purchase)} />
            <Row name="金额" value={paidText(purchase)} color={COLORS.primary} />
            <Row name="生效日期" value={unbroken(daysText(purchase))} />
            <Row name="购买时间" value={purchase.created_at} />
            <Row name="订单号" value={purchase.order_id} />
          </FieldCard>
        </View>
      </ScrollView>
    </TabPage>
  );
}

interface RowProps {
  name: string;
  value?: string;
  color?: string;
}

function Row({ name, value, color = INK.text }: RowProps) {
  return (
    <Field name={name}>
      <Text selectable style={[styles.value, { color }]}>
        {value}
      </Text>
    </Field>
  );
}

function spokenDetail(purchase: BenefitPurchaseRecord): string {
  const { benefit_name = '', price = '--', created_at = '', order_id = '' } = purchase;
  const { start_date = '', end_date = '' } = purchase;
  return [
    `推广订单详情。权益包 ${benefit_name}`,
    `状态 ${statusText(purchase)}`,
    `金额 ${price} 元`,
    `生效 ${start_date} 至 ${end_date}`,
    `购买时间 ${created_at}`,
    `订单号 ${order_id}`,
  ].join('。');
}

const styles = StyleSheet.create({
  page: { padding: SPACE.m },
  value: { fontSize: TEXT.body, textAlign: 'right' },
});
