/*
 * Shows an order that waits to be paid and lets the user choose a way and pay. The state lives in
 * the store that createOrderPayment makes; this screen draws it and hands choices and presses back
 * to the payment. An effect starts the payment once the screen is mounted, and the payment then
 * reports through onBack and onPaySuccess. Until an order is there, a loading or a failed view
 * takes its place.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { Button } from '../../ui/Button';
import { EmptyStateView } from '../../ui/EmptyStateView';
import { FailedView } from '../../ui/FailedView';
import { PageFooter } from '../../ui/PageFooter';
import { useReturn } from '../../ui/Place';
import { CARD, INK, SHADE, SPACE, TEXT } from '../../ui/palette';
import { createOrderPayment } from './orderPayment';
import { PaywayRowView } from './PaywayRowView';
import type { Booked } from './paymentMarks';
import { remainingTimeText } from './remainingTimeText';

interface BenefitPayOrderScreenProps {
  orderId: string;
  /** What was ordered: the platform may list it late. */
  booked?: Booked;
  /** To where one can order anew. */
  onBack: () => void;
  onPaySuccess: (amount: string, orderId: string) => void;
}

/** Pays a package that was ordered. */
export function BenefitPayOrderScreen(props: BenefitPayOrderScreenProps) {
  // The key mounts a new Payment for each order id. The payment below is made once per mount, so
  // without the key a changed orderId would go on showing the former order.
  return <Payment key={props.orderId} {...props} />;
}

function Payment({ orderId, booked, onBack, onPaySuccess }: BenefitPayOrderScreenProps) {
  // The initializer runs at mounting, so later drawings keep the same payment; a booked that
  // changes afterwards is not taken up.
  const [payment] = useState(() => createOrderPayment(orderId, booked));
  const { isLoading, failure, order, secondsLeft, isPaying, isUnsure, isOver } = useStore(
    payment.store,
  );
  // Effect events call the parent's newest callbacks, so the effect need not depend on them and
  // new functions do not start the payment again.
  const goBack = useEffectEvent(onBack);
  const succeed = useEffectEvent(onPaySuccess);
  // What start returns is the effect's cleanup: it closes the payment as the screen goes.
  useEffect(
    () =>
      payment.start({
        onBack: () => goBack(),
        onPaySuccess: (amount, id) => succeed(amount, id),
      }),
    [payment],
  );
  useReturn(payment.comeBack);

  if (isLoading) return <EmptyStateView loading accessibilityLabel="支付信息加载中" />;
  // A failure is drawn only while there is no order.
  if (!order) {
    return (
      <FailedView failure={failure} onRetry={payment.load}>
        <Button look="text" label="返回" onPress={onBack} />
      </FailedView>
    );
  }
  const { amount, paywayList } = order;
  // The button is busy once the order is over as well as while paying, and the notice of an unsure
  // result waits until no payment runs.
  return (
    <>
      <ScrollView contentContainerStyle={styles.page}>
        <View style={styles.head}>
          <Text style={styles.time}>{remainingTimeText(secondsLeft)}</Text>
          <Text style={styles.amount}>{`￥${amount}`}</Text>
          <Text style={styles.orderId}>{order.orderId}</Text>
          {isUnsure && !isPaying && (
            <Text accessibilityLiveRegion="polite" style={styles.unsure}>
              支付结果确认中，已付款请勿重复支付
            </Text>
          )}
        </View>
        <View accessibilityRole="radiogroup" style={styles.payways}>
          {paywayList.map((row) => (
            <PaywayRowView key={row.payway_id} row={row} onSelect={payment.choose} />
          ))}
          {paywayList.length === 0 && <Text style={styles.none}>暂无可用支付方式</Text>}
        </View>
      </ScrollView>
      <PageFooter>
        <Button
          label="立即支付"
          busy={isPaying || isOver}
          disabled={paywayList.length === 0}
          onPress={payment.pay}
        />
      </PageFooter>
    </>
  );
}

const styles = StyleSheet.create({
  page: { padding: SPACE.m, gap: SPACE.m },
  head: { alignItems: 'center', gap: SPACE.s, paddingVertical: SPACE.xl },
  time: { color: INK.secondary, fontSize: TEXT.small, fontVariant: ['tabular-nums'] },
  amount: { color: INK.text, fontSize: 34, fontWeight: '700' },
  orderId: { color: INK.secondary, fontSize: TEXT.small },
  unsure: { color: SHADE.wrong, fontSize: TEXT.small },
  payways: { ...CARD, paddingHorizontal: SPACE.l },
  none: { paddingVertical: SPACE.xl, color: INK.secondary, textAlign: 'center' },
});
