import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { TEXT } from '../../ui/palette';
import type { OrderItem } from '../orderItem';
import { type OrderListMode, PICK_UP } from '../orderKind';
import { orderRowRefundBadgeLabel, shouldShowOrderRefundBadge } from '../orderRefund';
import { OrderButtons, type OrderButtonsProps } from './OrderButtons';
import { OrderHead } from './OrderHead';
import { OrderLines } from './OrderLines';
import { OrderRefundBlock } from './OrderRefundBlock';
import { OrderTotal } from './OrderTotal';
import { dineInFacts, takeoutFacts } from './orderFacts';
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
      {/* Not every list of refunds says what was paid. */}
      {(!asRefund || item.total !== '0') && <OrderTotal item={item} showsMissingFee={!asRefund} />}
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
            lines={[
              ...(mode === 'dinein' ? dineInFacts(item) : takeoutFacts(item)),
              { name: '备注', value: item.remark ?? '', look: 'strong' },
            ]}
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
    fontWeight: '700',
  },
});
