import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { INK, RADIUS, SHADE, SPACE, TEXT, TOUCH } from '../../ui/palette';
import { TextLink } from '../../ui/TextLink';
import { money, toNumber } from '../../util/numbers';
import { refGoodsForLine } from '../kit/goodsCodes';
import { PictureButton } from '../kit/PictureButton';
import { limitText } from '../kit/purchaseLimit';
import { GoodsTermsSheet } from './GoodsTermsSheet';
import {
  linePictures,
  lineTitle,
  type TimePromoGoodsLine,
  type TimePromoType,
  timePromoLineDisplaySellingPrice,
} from './goodsLine';
import { PriceDialog } from './PriceDialog';
import { buildTimePromoThumbUriCandidates } from './pictureAddresses';
import { TimePromoGoodsRemoteThumb } from './TimePromoGoodsRemoteThumb';
import type { TimePromoFormModel } from './timePromoForm';

interface GoodsLineCardProps {
  form: TimePromoFormModel;
  type: TimePromoType;
  line: TimePromoGoodsLine;
  index: number;
}

/** A dish of the promotion: what it costs then, and how many there are of it. */
export function GoodsLineCard({ form, type, line, index }: GoodsLineCardProps) {
  const menu = useStore(form.menu.store, ({ goods }) => goods);
  const [asked, setAsked] = useState<'price' | 'terms'>();
  const ref = refGoodsForLine(menu, line);
  const price = timePromoLineDisplaySellingPrice(line, ref);
  const discount = toNumber(line.discount) === 0 ? '' : line.discount;
  const name = lineTitle(line, ref);
  const limits = [limitText(line.perOrder, '每单限购'), limitText(line.stock, '每天限量')];

  return (
    <View style={styles.card}>
      <TimePromoGoodsRemoteThumb
        uriCandidates={buildTimePromoThumbUriCandidates(...linePictures(line, ref))}
      />
      <View style={styles.main}>
        <View style={styles.row}>
          <Text style={styles.title}>{name}</Text>
          <PictureButton
            takesOut
            picture="icon_recycleDel"
            label="删除商品"
            about={name}
            onPress={() => form.removeLine(index)}
          />
        </View>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="编辑特价或折扣"
          accessibilityValue={{ text: `${name}，${discount || '未填写'}，原价 ${money(price)}` }}
          onPress={() => setAsked('price')}
          style={({ pressed }) => [styles.row, pressed && styles.pressed]}
        >
          <View style={styles.price}>
            <Text style={styles.unit}>{type === 1 ? '¥' : '%'}</Text>
            <Text style={[styles.amount, !discount && styles.blank]}>
              {discount || (type === 1 ? '0.00' : '')}
            </Text>
          </View>
          <Text style={styles.small}>原价 ¥{money(price)}</Text>
        </Pressable>
        <View style={styles.row}>
          <Text style={[styles.small, styles.limits]}>{limits.join(' | ')}</Text>
          <TextLink
            label="去设置 >"
            accessibilityLabel="去设置"
            onPress={() => setAsked('terms')}
          />
        </View>
      </View>
      {asked === 'price' && (
        <PriceDialog
          type={type}
          price={price}
          discount={line.discount}
          onOk={(typed) => form.changeLine(index, { discount: typed })}
          onClose={() => setAsked(undefined)}
        />
      )}
      {asked === 'terms' && (
        <GoodsTermsSheet
          terms={line}
          onOk={(terms) => form.changeLine(index, terms)}
          onClose={() => setAsked(undefined)}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    gap: SPACE.m,
    paddingVertical: SPACE.m,
    borderBottomWidth: 1,
    borderBottomColor: SHADE.line,
  },
  main: { flex: 1 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: SPACE.s,
  },
  pressed: { opacity: 0.7 },
  title: { flex: 1, color: INK.text, fontSize: TEXT.body },
  price: {
    width: 120,
    flexShrink: 1,
    minHeight: TOUCH,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.xs,
    paddingHorizontal: SPACE.m,
    borderRadius: RADIUS.small,
    backgroundColor: SHADE.ground,
  },
  unit: { color: INK.secondary, fontSize: TEXT.body },
  amount: { color: INK.text, fontSize: TEXT.title, fontWeight: '600' },
  blank: { color: INK.placeholder, fontWeight: '400' },
  small: { color: INK.secondary, fontSize: TEXT.small },
  limits: { flex: 1 },
});
