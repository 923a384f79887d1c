import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useActing } from '../../records/underWay';
import { Button } from '../../ui/Button';
import { CARD, COLORS, INK, SPACE, TEXT } from '../../ui/palette';
import type { FoundOrder } from './foundOrder';
import { COUNTER } from './verification';

interface FoundOrderCardProps {
  order: FoundOrder;
  showsGoods?: boolean;
  /** Opens the order; without it the card is the order's own page. */
  onOpen?: () => void;
  onHandOver: (order: FoundOrder) => unknown;
}

export function FoundOrderCard({ order, showsGoods, onOpen, onHandOver }: FoundOrderCardProps) {
  const doing = useActing(COUNTER);
  const { orderId, goods } = order;
  return (
    <View style={styles.card}>
      <Pressable
        accessible
        accessibilityRole={onOpen && 'button'}
        accessibilityLabel={onOpen ? spokenCard(order) : spokenOrder(order)}
        accessibilityHint={onOpen && '查看完整订单与核销操作'}
        disabled={!onOpen}
        onPress={onOpen}
        style={({ pressed }) => [styles.facts, pressed && styles.pressed]}
      >
        <View style={styles.head}>
          <Text style={[styles.fact, styles.dishName]}>{`预定时间: ${order.bookTime}`}</Text>
          <Text style={[styles.state, order.isTaken && styles.taken]}>{stateOf(order)}</Text>
        </View>
        <Text style={styles.fact}>{`商家名称: ${order.shopName}`}</Text>
        <Text style={styles.fact}>{`下单手机: ${order.consigneeTel}`}</Text>
        <Text style={styles.fact}>
          取餐码：<Text style={styles.code}>{order.pickUpCode}</Text>
        </Text>
        <Text style={styles.fact}>{`订单备注: ${order.comment}`}</Text>
        {showsGoods &&
          goods.map(({ name, count, price }, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: A dish may stand there twice.
            <View key={index} style={styles.dish}>
              <Text style={[styles.fact, styles.dishName]}>{name}</Text>
              <Text style={styles.fact}>{`x${count}`}</Text>
              <Text style={[styles.fact, styles.price]}>{price}</Text>
            </View>
          ))}
        <View style={styles.line} />
        <View style={styles.head}>
          <Text style={[styles.fact, styles.dishName]}>
            {`商品总价（${order.goodsCategory}）:`}
          </Text>
          <Text style={styles.amount}>{order.amount}</Text>
        </View>
      </Pressable>
      {order.canBeTaken && (
        <Button
          label="确认取餐"
          accessibilityLabel={
            onOpen ? `订单 ${orderId} 在列表中直接确认取餐` : `订单 ${orderId} 确认取餐`
          }
          accessibilityHint={onOpen && '与上方查看详情分开操作'}
          busy={doing === orderId}
          disabled={doing !== undefined && doing !== orderId}
          onPress={() => onHandOver(order)}
          style={onOpen && styles.button}
        />
      )}
    </View>
  );
}

const stateOf = ({ isTaken }: FoundOrder) => (isTaken ? '已验证' : '未验证');
const orNone = (text: string) => text.trim() || '无';

function spokenCard(order: FoundOrder): string {
  const { pickUpCode, bookTime, shopName, consigneeTel, comment, amount } = order;
  return `取餐码 ${pickUpCode}，${stateOf(order)}，预定 ${bookTime}，商家 ${orNone(shopName)}，下单手机 ${orNone(consigneeTel)}，备注 ${orNone(comment)}，商品总价 ${orNone(amount)}，查看订单详情`;
}

function spokenOrder(order: FoundOrder): string {
  const { pickUpCode, bookTime, shopName, consigneeTel, comment, goodsCategory, amount } = order;
  const goods = order.goods.map(
    ({ name, count, price }) => `${name || '商品'} ${count} 份 ${price} 元`,
  );
  return `订单详情。预定 ${orNone(bookTime)} ${stateOf(order)}。商家 ${orNone(shopName)}，下单手机 ${orNone(consigneeTel)}，取餐码 ${orNone(pickUpCode)}，备注 ${orNone(comment)}。商品明细：${orNone(goods.join('；'))}。${goodsCategory || '订单'} 总价 ${orNone(amount)}`;
}

const styles = StyleSheet.create({
  card: { ...CARD, padding: SPACE.l, gap: SPACE.m },
  facts: { gap: SPACE.s },
  pressed: { opacity: 0.7 },
  head: { flexDirection: 'row', justifyContent: 'space-between', gap: SPACE.s },
  fact: { fontSize: TEXT.body, lineHeight: 22, color: INK.text },
  state: { fontSize: TEXT.body, fontWeight: '600', color: INK.secondary },
  taken: { color: '#6B8CAE' },
  code: { fontSize: TEXT.figure, fontWeight: '700', color: INK.text },
  dish: { flexDirection: 'row', gap: SPACE.m },
  dishName: { flex: 1 },
  price: { minWidth: 56, textAlign: 'right' },
  line: { height: StyleSheet.hairlineWidth, backgroundColor: COLORS.border },
  amount: { fontSize: TEXT.title, fontWeight: '700', color: COLORS.primary },
  button: { alignSelf: 'flex-end' },
});
