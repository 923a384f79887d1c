import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import type { GoodsListItem } from '../../api/goods/goods';
import { BalancedText } from '../../ui/BalancedText';
import { Button } from '../../ui/Button';
import { imageSourceMap } from '../../ui/images';
import { useRowDialog } from '../../ui/lists/PlainList';
import { CARD, COLORS, INK, SPACE, TEXT, TOUCH } from '../../ui/palette';
import { ShopFlowRadioIcon } from '../../ui/shopFlowIcons';
import { GoodsPicture } from '../GoodsPicture';
import type { GoodsDesk, GoodsWay } from '../goodsDesk';
import { settlePriceOf } from '../goodsState';
import { NameDialog } from '../NameDialog';
import { SalesAndStock } from '../SalesAndStock';
import { SkuButtons } from '../SkuButtons';
import { GoodsSkuTable } from './GoodsSkuTable';
import type { GoodsBatch } from './goodsBatch';

interface GoodsCardProps {
  desk: GoodsDesk;
  goods: GoodsListItem;
  open: GoodsWay['open'];
  /** Campus caterers see what they are settled with, and set each state by a button of its own. */
  isManager: boolean;
}

/** A dish of the menu: what it is, how it sells, and what can be done with it in one press. */
export function GoodsCard({ desk, goods, open, isManager }: GoodsCardProps) {
  const isBatch = useStore(desk.batch.store, ({ isOn }) => isOn);
  const openDialog = useRowDialog();
  const { gdCode, gdName = '', skuList } = goods;
  const [first] = skuList;
  const hasSizes = skuList.length > 1;
  const label = `商品 ${gdName}`;
  const price = isManager
    ? `结算价 ${settlePriceOf(first) ?? goods.salePrice ?? 0}`
    : `￥${first?.salePrice ?? goods.salePrice ?? 0}`;

  const pageButton = (text: string, name: 'goodsEdit' | 'goodsSpecManage', spoken = text) =>
    gdCode && (
      <Button
        size="small"
        look="outlined"
        label={text}
        accessibilityLabel={`${label} ${spoken}`}
        onPress={() => open({ name, gdCode })}
        style={styles.button}
      />
    );

  return (
    <View style={styles.card}>
      <View style={styles.top}>
        <GoodsPicture
          goods={goods}
          sku={!isBatch && first?.skuCode ? first : undefined}
          caption="更改图片"
          accessibilityLabel={`${label} 更改图片`}
          reload={() => gdCode && desk.readGoods(gdCode)}
        />
        <View style={styles.main}>
          <View style={styles.nameRow}>
            <BalancedText style={styles.name}>{gdName || '未命名商品'}</BalancedText>
            {isManager && gdCode && (
              <Pressable
                accessibilityRole="button"
                accessibilityLabel={`${label} 编辑商品名称`}
                onPress={() =>
                  openDialog(<NameDialog desk={desk} goods={goods} onClose={() => openDialog()} />)
                }
                style={styles.pencil}
              >
                <Image source={imageSourceMap.icon_edit_black} style={styles.pencilIcon} />
              </Pressable>
            )}
          </View>
          <View style={styles.belowName}>
            <View style={styles.facts}>
              {!hasSizes && (
                <>
                  <Text style={styles.price}>{price}</Text>
                  <SalesAndStock goods={goods} sku={first} />
                </>
              )}
            </View>
            {isBatch && <BatchRing goods={goods} batch={desk.batch} />}
          </View>
        </View>
      </View>
      {hasSizes && (
        <>
          <GoodsSkuTable goods={goods} isManager={isManager} />
          <View style={styles.buttons}>
            {!isManager && pageButton('编辑', 'goodsEdit', '编辑商品')}
            {isManager
              ? pageButton('编辑规格', 'goodsSpecManage')
              : pageButton('规格', 'goodsSpecManage', '规格管理')}
          </View>
        </>
      )}
      {!hasSizes && first && (
        <SkuButtons desk={desk} goods={goods} sku={first} label={label} isManager={isManager}>
          {!isManager && pageButton('编辑', 'goodsEdit', '编辑商品')}
        </SkuButtons>
      )}
    </View>
  );
}

function BatchRing({ goods, batch }: { goods: GoodsListItem; batch: GoodsBatch }) {
  const { gdCode } = goods;
  const isChosen = useStore(batch.store, ({ codes }) => !!gdCode && codes.has(gdCode));
  return (
    <Pressable
      accessibilityRole="checkbox"
      accessibilityLabel={`选择 ${goods.gdName ?? ''}`}
      accessibilityState={{ checked: isChosen, disabled: !gdCode }}
      disabled={!gdCode}
      onPress={() => gdCode && batch.toggle(gdCode)}
      style={styles.ring}
    >
      <ShopFlowRadioIcon selected={isChosen} size={22} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: { ...CARD, marginHorizontal: SPACE.s, marginTop: SPACE.s, padding: SPACE.s },
  top: { flexDirection: 'row', gap: SPACE.s },
  main: { flex: 1 },
  nameRow: { flexDirection: 'row' },
  name: { flex: 1, fontSize: TEXT.body, fontWeight: '600', color: INK.text },
  /** Reaches out of the row, so that the name keeps its height. */
  pencil: {
    width: TOUCH,
    height: TOUCH,
    marginTop: -12,
    marginRight: -SPACE.s,
    marginBottom: -12,
    alignItems: 'center',
    justifyContent: 'center',
  },
  pencilIcon: { width: 16, height: 16 },
  belowName: { flexDirection: 'row' },
  facts: { flex: 1 },
  price: { marginTop: SPACE.xs, fontSize: TEXT.body, fontWeight: '700', color: COLORS.primary },
  buttons: { flexDirection: 'row', gap: SPACE.xs },
  button: { flexGrow: 1 },
  ring: { width: TOUCH, height: TOUCH, alignItems: 'center', justifyContent: 'center' },
});
