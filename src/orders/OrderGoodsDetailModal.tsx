import { useEffect, useState } from 'react';
import {
  ActivityIndicator,
  ScrollView,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
} from 'react-native';
import { useStore } from 'zustand';
import { orderInfo } from '../api/orders/orders';
import { createLoad } from '../records/load';
import { BalancedText } from '../ui/BalancedText';
import { FailedView } from '../ui/FailedView';
import { DimmedLayer } from '../ui/layers/DimmedLayer';
import { COLORS, INK, RADIUS, SHADE, SPACE, TEXT } from '../ui/palette';
import { isBlank } from '../util/text';
import { type OrderDetailRow, orderDetailToDetailRows } from './goodsDetailRows';

interface OrderGoodsDetailModalProps {
  visible: boolean;
  orderId: string | null;
  orderNo: string;
  /** The customer's note, whole: on a card there is not always room for its end. */
  remark?: string;
  onClose: () => void;
}

/** The goods of one order, over the dimmed screen. Fetched anew at every opening. */
export function OrderGoodsDetailModal({
  visible,
  orderId,
  orderNo,
  remark,
  onClose,
}: OrderGoodsDetailModalProps) {
  const { height } = useWindowDimensions();
  if (!visible || !orderId) return null;
  return (
    <DimmedLayer name="商品详情" onClose={onClose} style={styles.layer}>
      <View style={styles.card}>
        <Text accessibilityRole="header" style={styles.title}>
          商品详情
        </Text>
        <GoodsTable key={orderId} orderId={orderId} />
        {!isBlank(remark) && (
          <ScrollView style={{ maxHeight: height * 0.2 }}>
            <Text style={styles.remark}>备注：{remark}</Text>
          </ScrollView>
        )}
        <Text style={styles.orderNo}>订单号：{orderNo}</Text>
      </View>
    </DimmedLayer>
  );
}

function GoodsTable({ orderId }: { orderId: string }) {
  const [goods] = useState(() => createLoad(() => orderInfo(orderId)));
  const { data, failure } = useStore(goods.store);
  useEffect(() => {
    void goods.load();
    return goods.clear;
  }, [goods]);
  const { height } = useWindowDimensions();
  if (failure) {
    return (
      // It would fill a page. Here it is as high as what it tells, and the note stands below it.
      <View>
        <FailedView failure={failure} onRetry={goods.retry} />
      </View>
    );
  }
  if (!data) {
    return (
      <ActivityIndicator
        size="large"
        color={COLORS.primary}
        accessibilityLabel="商品详情加载中"
        style={styles.loading}
      />
    );
  }
  return (
    <ScrollView style={{ maxHeight: height * 0.52 }}>
      <View accessible accessibilityLabel="表头：商品名称、数量、售价" style={styles.row}>
        <Text style={[styles.name, styles.headText]}>商品名称</Text>
        <Text style={[styles.qty, styles.headText]}>数量</Text>
        <Text style={[styles.price, styles.headText]}>售价</Text>
      </View>
      {orderDetailToDetailRows(data).map((row, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the lines have no id and never move
        <GoodsRow key={index} row={row} />
      ))}
    </ScrollView>
  );
}

function GoodsRow({ row }: { row: OrderDetailRow }) {
  const spoken = [
    row.isAddon ? `加料 ${row.name.replace(/^\++/, '')}` : row.name,
    row.attrs && `规格 ${row.attrs}`,
    `数量 ${row.qty}`,
    `售价 ${row.price} 元`,
  ];
  return (
    <View
      accessible
      accessibilityLabel={spoken.filter(Boolean).join('，')}
      style={[styles.row, styles.rule]}
    >
      <View style={styles.name}>
        <BalancedText style={styles.text}>{row.isAddon ? `+${row.name}` : row.name}</BalancedText>
        {row.attrs && <Text style={styles.attrs}>{row.attrs}</Text>}
      </View>
      <Text style={[styles.qty, styles.text]}>x{row.qty}</Text>
      <Text style={[styles.price, styles.text]}>￥{row.price}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { padding: 20 },
  card: {
    width: '100%',
    maxWidth: 360,
    padding: SPACE.l,
    borderRadius: RADIUS.card,
    backgroundColor: SHADE.white,
  },
  title: {
    marginBottom: SPACE.s,
    color: INK.text,
    fontSize: TEXT.title,
    fontWeight: '600',
    textAlign: 'center',
  },
  loading: { marginVertical: SPACE.xxl },
  row: { flexDirection: 'row', paddingVertical: SPACE.s, gap: SPACE.s },
  rule: { borderTopWidth: 1, borderTopColor: SHADE.line },
  headText: { color: INK.secondary, fontSize: TEXT.small },
  text: { color: INK.text, fontSize: TEXT.body, lineHeight: 21 },
  name: { flex: 1 },
  attrs: { marginTop: 2, color: INK.secondary, fontSize: TEXT.small },
  qty: { width: 48, textAlign: 'center' },
  price: { minWidth: 64, textAlign: 'right' },
  remark: { paddingVertical: SPACE.s, color: INK.text, fontSize: TEXT.body, fontWeight: '700' },
  orderNo: {
    paddingTop: SPACE.m,
    borderTopWidth: 1,
    borderTopColor: SHADE.line,
    color: INK.secondary,
    fontSize: TEXT.small,
  },
});
