import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { TEXT } from '../../ui/palette';
import type { OrderItem } from '../orderItem';
import { type OrderListMode, PICK_UP } from '../orderKind';
import { orderRowRefundBadgeLabel, shouldShowOrderRefundBadge } from '../orderRefund';
import { OrderButtons, type OrderButtonsProps } from './OrderButtons';
import { OrderHead } from './OrderHead';
import { type OrderLine, OrderLines } from './OrderLines';
import { OrderRefundBlock } from './OrderRefundBlock';
import { OrderTotal } from './OrderTotal';
import { orderListItemCardStyles as cardStyles, TAG_COLORS } from './orderListItemCardStyles';
import { PhoneRow } from './PhoneRow';

export interface OrderListItemCardProps extends OrderButtonsProps {
  onCallPhone: (item: OrderItem) => void;
  onShowRefundProgress: (item: OrderItem) => unknown;
}

/**
 * One order of a list. The card decides which actions an order offers; what they do is the
 * screen's business. A list draws all its rows again while one scrolls and whenever a clock ticks:
 * kept by `memo`, the cards whose order didn't change cost nothing then.
 */
export const OrderListItemCard = memo(function OrderListItemCard({
  onCallPhone,
  onShowRefundProgress,
  ...buttons
}: OrderListItemCardProps) {
  const { item, mode, takeoutSeg } = buttons;
  const asRefund = mode === 'takeout' && takeoutSeg === '退款单';
  return (
    <View style={cardStyles.card}>
      <OrderHead item={item} tagColor={tagColorOf(item, mode)} band={!asRefund} />
      <OrderTotal item={item} showsMissingFee={!asRefund} />
      {asRefund ? (
        <OrderRefundBlock
          item={item}
          onCallPhone={onCallPhone}
          onShowRefundProgress={onShowRefundProgress}
        />
      ) : (
        <>
          <PhoneRow phone={item.phone} onCall={() => onCallPhone(item)}>
            {shouldShowOrderRefundBadge(item) && (
              <Text style={styles.badge}>{orderRowRefundBadgeLabel(item)}</Text>
            )}
          </PhoneRow>
          <OrderLines
            lines={mode === 'dinein' ? dineInLines(item) : takeoutLines(item)}
            order={item}
          />
          {mode === 'dinein' && <View style={cardStyles.separator} />}
          <OrderButtons {...buttons} />
        </>
      )}
    </View>
  );
});

function tagColorOf(item: OrderItem, mode: OrderListMode): string {
  if (mode === 'dinein') return TAG_COLORS.dineIn;
  return item.raw.is_pick_up === PICK_UP.self ? TAG_COLORS.selfPickup : TAG_COLORS.delivery;
}

function dineInLines(item: OrderItem): OrderLine[] {
  const isNow = !item.arrival || item.arrival === '0';
  return [
    { name: '用户', value: item.user },
    { name: '就餐', value: isNow ? '立即就餐' : (item.arrival ?? '') },
    ...lineIfAny('堂食取餐码', item.markCode, 'blue'),
    remarkLine(item),
  ];
}

function takeoutLines(item: OrderItem): OrderLine[] {
  return [
    { name: '用户', value: item.user },
    ...lineIfAny('送达', item.arrival),
    ...lineIfAny('地址', item.address),
    remarkLine(item),
  ];
}

function lineIfAny(name: string, value?: string, look?: OrderLine['look']): OrderLine[] {
  return value ? [{ name, value, look }] : [];
}

function remarkLine(item: OrderItem): OrderLine {
  return { name: '备注', value: item.remark ?? '', look: 'strong' };
}

const styles = StyleSheet.create({
  badge: {
    paddingHorizontal: 6,
    paddingVertical: 2,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: '#638BBB',
    borderRadius: 4,
    backgroundColor: 'rgba(99, 139, 187, 0.08)',
    color: '#638BBB',
    fontSize: TEXT.small,
  },
});
