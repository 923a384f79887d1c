import { AppRegistry, FlatList, Pressable, StyleSheet, Text, View } from 'react-native';

/**
 * As many views, texts and buttons as the card of an order has, drawn by the same list in the same steps, and
 * nothing to work out: the least that cards cost.
 */
const rows = Array.from({ length: 1000 }, (_, index) => `card ${index + 1}`);
const LINES = [
  '外送',
  '总计 ￥21.80',
  '备餐中',
  '电话 13500002826',
  '用户 唐宇轩',
  '送达 即时送达',
  '地址 教学楼 A 座',
  '备注 微微辣',
];
const BUTTONS = ['打印小票', '取消订单', '商品详情 >'];

AppRegistry.registerComponent('cardList', () => () => (
  <FlatList
    data={rows}
    keyExtractor={(row) => row}
    initialNumToRender={15}
    maxToRenderPerBatch={3}
    updateCellsBatchingPeriod={16}
    windowSize={7}
    removeClippedSubviews
    renderItem={({ item }) => (
      <View style={styles.card}>
        <Text>{item}</Text>
        {LINES.map((line) => (
          <View key={line} style={styles.line}>
            <Text>
              <Text style={styles.name}>{line.slice(0, 2)}</Text>
              {line.slice(2)}
            </Text>
          </View>
        ))}
        <View style={styles.buttons}>
          {BUTTONS.map((button) => (
            <Pressable key={button} accessibilityRole="button">
              <Text style={styles.button}>{button}</Text>
            </Pressable>
          ))}
        </View>
      </View>
    )}
  />
));
AppRegistry.runApplication('cardList', { rootTag: document.getElementById('root') });

const styles = StyleSheet.create({
  // As high as the card of an order.
  card: { height: 280, margin: 6, padding: 12, borderRadius: 12, backgroundColor: 'white' },
  line: { flexDirection: 'row', paddingVertical: 3 },
  name: { fontWeight: '700' },
  buttons: { flexDirection: 'row', gap: 6 },
  button: { padding: 8, borderRadius: 6, backgroundColor: '#2B7CFF', color: 'white' },
});
