/*
 * Tells that a package is paid and shows the amount it was handed. It holds no state and asks for
 * nothing itself; its one button leaves through onViewOrders.
 */
import { Image, StyleSheet, Text, View } from 'react-native';
import { Button } from '../../ui/Button';
import { imageSourceMap } from '../../ui/images';
import { INK, SPACE, TEXT } from '../../ui/palette';

interface BenefitPaySuccessScreenProps {
  /**
   * Comes without the currency's sign, as "299.00"; the sign is put in front here.
   */
  amount: string;
  /**
   * Not drawn as text: only the button's spoken label carries it.
   */
  orderId: string;
  onViewOrders: () => void;
}

/** A package is paid. */
export function BenefitPaySuccessScreen({
  amount,
  orderId,
  onViewOrders,
}: BenefitPaySuccessScreenProps) {
  return (
    <View style={styles.page}>
      <Image source={imageSourceMap.icon_paySuccessHook} style={styles.hook} />
      <Text accessibilityRole="header" style={styles.title}>
        支付成功
      </Text>
      <Text style={styles.amount}>{`￥${amount}`}</Text>
      <Button
        label="查看订单"
        accessibilityLabel={`查看订单，订单号 ${orderId}`}
        onPress={onViewOrders}
        style={styles.button}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { alignItems: 'center', padding: SPACE.xxl, gap: SPACE.m },
  hook: { width: 64, height: 64, marginTop: SPACE.xl },
  title: { color: INK.text, fontSize: TEXT.title, fontWeight: '600' },
  amount: { color: INK.text, fontSize: 34, fontWeight: '700' },
  button: { alignSelf: 'stretch', marginTop: SPACE.xl },
});
