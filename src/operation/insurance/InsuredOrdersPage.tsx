import { useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import type { ZsdOrderRow } from '../../api/insurance/punctualArrival';
import { Button } from '../../ui/Button';
import { RowList } from '../../ui/lists/RowList';
import { INK, SHADE, SPACE, TEXT } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import { halved } from '../../util/text';
import type { PanelPageProps } from '../operationPanel';
import { formatInsuredTime } from './formatInsuredTime';
import type { Insurance, InsurancePages } from './insurance';

export function InsuredOrdersPage({ model, panel }: PanelPageProps<Insurance, InsurancePages>) {
  const { orders, documents } = model;
  const hasRows = useStore(orders.store, ({ items }) => items.length > 0);
  const { asking } = useStore(documents.questions.store);
  useEffect(() => void orders.reload(), [orders]);

  return (
    <TabPage title="投保明细" onBack={panel.back}>
      <RowList
        name="投保明细列表"
        rows={orders}
        renderRow={(order) => (
          <OrderRow
            order={order}
            isOpening={asking !== undefined && asking === order.orderCode}
            onOpen={() => documents.openPolicy(order.orderCode, panel.isHere)}
          />
        )}
        header={hasRows ? <Head /> : null}
        empty={NO_ORDERS}
      />
    </TabPage>
  );
}

const NO_ORDERS = {
  title: '暂无投保记录',
  subtitle: '当前暂无准时达投保订单，产生投保后将显示在此',
  accessibilityLabel: '暂无投保明细。当前暂无准时达投保订单，产生投保后将显示在此',
  loadingLabel: '投保明细加载中',
  loadingStyle: 'card',
} as const;

function Head() {
  return (
    <View accessible accessibilityLabel="表头：订单号、保费、投保时间、电子保单" style={styles.row}>
      {HEADS.map(([name, width]) => (
        <View key={name} style={[styles.cell, styles.head, width]}>
          <Text style={styles.text}>{name}</Text>
        </View>
      ))}
    </View>
  );
}

interface OrderRowProps {
  order: ZsdOrderRow;
  isOpening: boolean;
  onOpen: () => unknown;
}

function OrderRow({ order, isOpening, onOpen }: OrderRowProps) {
  const { orderCode, premium, inputDate } = order;
  const time = formatInsuredTime(inputDate);
  const spoken = `订单号 ${orderCode || '无'}，保费 ${premium || '无'}，投保时间 ${time}，查看电子保单`;
  return (
    <View style={styles.row}>
      <View accessible accessibilityLabel={spoken} style={styles.facts}>
        <View style={[styles.cell, styles.wide]}>
          <Text style={styles.text}>{orderCode ? halved(orderCode) : '-'}</Text>
        </View>
        <View style={[styles.cell, styles.narrow]}>
          <Text style={styles.text}>{premium || '-'}</Text>
        </View>
        <View style={[styles.cell, styles.wide]}>
          <Text style={styles.text}>{time}</Text>
        </View>
      </View>
      <View style={styles.cell}>
        <Button
          look="text"
          size="small"
          color={SHADE.document}
          label="查看"
          accessibilityLabel={`查看订单 ${orderCode} 的电子保单`}
          busy={isOpening}
          onPress={onOpen}
        />
      </View>
    </View>
  );
}

/** Between the cells the dark ground shows as thin lines. */
const LINE = StyleSheet.hairlineWidth;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: LINE, paddingBottom: LINE, backgroundColor: '#666666' },
  facts: { flex: 7.3, flexDirection: 'row', gap: LINE },
  cell: {
    flex: 2,
    minHeight: 52,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: SHADE.white,
  },
  wide: { flex: 3 },
  narrow: { flex: 1.3 },
  head: { minHeight: 40, backgroundColor: SHADE.ground },
  text: {
    alignSelf: 'stretch',
    padding: SPACE.xs,
    color: INK.text,
    fontSize: TEXT.small,
    textAlign: 'center',
  },
});

const HEADS = [
  ['订单号', styles.wide],
  ['保费', styles.narrow],
  ['投保时间', styles.wide],
  ['电子保单', undefined],
] as const;
