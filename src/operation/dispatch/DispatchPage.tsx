import { useEffect } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import type { PurchaseGoodsItem } from '../../api/goods/goods';
import { firstPicture } from '../../api/goods/goodsImageFields';
import { useActing } from '../../records/underWay';
import { Button } from '../../ui/Button';
import { Fact, FactRow } from '../../ui/FactRow';
import { imageSourceMap } from '../../ui/images';
import { RowList } from '../../ui/lists/RowList';
import { useReturn } from '../../ui/Place';
import { CARD, COLORS, INK, RADIUS, SHADE, SPACE, TEXT } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import { money } from '../../util/numbers';
import type { PanelPageProps } from '../operationPanel';
import { type Dispatch, isOnShelf, supplyOn } from './dispatch';

export function DispatchPage({ model, panel }: PanelPageProps<Dispatch>) {
  const { rows, toggle } = model;
  useEffect(() => void rows.reload(), [rows]);
  useReturn(() => void rows.reload());
  return (
    <TabPage title="商品派发" onBack={panel.back}>
      <RowList
        name="可派发商品列表"
        rows={rows}
        renderRow={(goods) => <Supply goods={goods} onToggle={() => toggle(goods)} />}
        empty={NOTHING}
      />
    </TabPage>
  );
}

const NOTHING = {
  loadingLabel: '可派发商品列表加载中',
  imageSource: imageSourceMap.icon_jiajiagou_empty,
  title: '暂无可派发商品',
  subtitle: '可与平台运营人员沟通添加\n（用户在结算页面可购买派发商品）',
  accessibilityLabel: '暂无可派发商品。可与平台运营人员沟通添加，用户在结算页面可购买派发商品',
};

function Supply({ goods, onToggle }: { goods: PurchaseGoodsItem; onToggle: () => void }) {
  const { gdName = '', thumbnail, saleStatus, stockNum = 0, saleNum = 0 } = goods;
  const { settlePrice = '0', salePrice } = goods;
  const isBusy = useActing(supplyOn(goods)) !== undefined;
  const isOn = isOnShelf(goods);
  const word = isOn ? '下架' : '上架';
  const uri = firstPicture(thumbnail);
  const isSoldOut = stockNum === 0 || saleStatus !== 1;
  return (
    <View style={styles.row}>
      <View style={styles.frame}>
        <Image
          source={uri ? { uri } : imageSourceMap.icon_jiajiagou_empty}
          style={StyleSheet.absoluteFill}
        />
        {isSoldOut && <Text style={styles.soldOut}>售罄</Text>}
      </View>
      <View style={styles.main}>
        <View style={styles.head}>
          <Text style={styles.name}>{gdName}</Text>
          <Text style={styles.badge}>{isOn ? '已上架' : '已下架'}</Text>
        </View>
        <FactRow>
          <Fact>销量 {saleNum}</Fact>
          <Fact>库存 {stockNum}</Fact>
        </FactRow>
        <FactRow>
          <Fact>
            店铺结算 <Text style={styles.price}>￥{settlePrice}</Text>
          </Fact>
          <Fact>
            换购售价 <Text style={styles.price}>￥{money(salePrice)}</Text>
          </Fact>
        </FactRow>
      </View>
      <Button
        size="small"
        look={isOn ? 'outlined' : 'filled'}
        color={isOn ? INK.secondary : COLORS.primary}
        label={word}
        accessibilityLabel={`派发商品 ${gdName}，${word}`}
        busy={isBusy}
        onPress={onToggle}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    ...CARD,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.s,
    marginHorizontal: SPACE.m,
    marginTop: SPACE.m,
    padding: SPACE.s,
  },
  frame: {
    width: 70,
    height: 70,
    borderRadius: RADIUS.small,
    backgroundColor: SHADE.ground,
    overflow: 'hidden',
  },
  soldOut: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    paddingVertical: 2,
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
    color: SHADE.white,
    fontSize: TEXT.tiny,
    textAlign: 'center',
  },
  main: { flex: 1, gap: 2 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: SPACE.xs },
  name: { fontSize: TEXT.body, fontWeight: '600', color: INK.text },
  badge: { fontSize: TEXT.tiny, color: INK.secondary },
  price: { color: COLORS.primary, fontWeight: '600' },
});
