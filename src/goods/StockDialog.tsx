import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { GoodsListItem, GoodsSku } from '../api/goods/goods';
import { changeGoodsStatus } from '../api/goods/goodsEdit';
import { act } from '../ui/act';
import { showTip } from '../ui/dialogs';
import { useTyped } from '../ui/forms/useTyped';
import { DialogInput } from '../ui/layers/DialogInput';
import { FormDialog } from '../ui/layers/FormDialog';
import { COLORS, INK, RADIUS, SHADE, SPACE, TEXT, TOUCH } from '../ui/palette';
import { StepButton } from '../ui/StepButton';
import { typedCount } from '../util/typed';
import type { GoodsDesk } from './goodsDesk';
import { isUnlimited, MOST_STOCK, withSku } from './goodsState';
import { inTurn } from './inTurn';
import { useNewestGoods } from './useGoodsDesk';

interface StockDialogProps {
  desk: GoodsDesk;
  goods: GoodsListItem;
  sku: GoodsSku;
  /** Names it for who has gone on: "商品 米饭". */
  label: string;
  /** The count that goes with a stock without limit. */
  unlimitedStock?: number;
  onClose: () => void;
}

/** Sets how much is left of one specification. Open while it is drawn. */
export function StockDialog({
  desk,
  goods,
  sku,
  label,
  unlimitedStock = MOST_STOCK,
  onClose,
}: StockDialogProps) {
  const { gdCode = '' } = goods;
  const { skuCode } = sku;
  const { skuList } = useNewestGoods(desk, goods);
  const known = skuList.find((each) => each.skuCode === skuCode) ?? sku;
  /** Whether the count was read just now. Else it may be an hour old: one more than that is wrong. */
  const [isRead, setIsRead] = useState<boolean>();
  // More may have been sold than there was.
  const left = String(Math.max(0, known.stock ?? 0));
  const [typed, setTyped, isTouched] = useTyped(left, async () =>
    setIsRead((await desk.readGoods(gdCode)).success),
  );
  const count = typedCount(typed);
  const isCounted = isTouched || isRead;
  const step = (by: 1 | -1) => setTyped(String((count ?? 0) + by));
  const [kind, setKind] = useState<boolean>();
  const isLimited = kind ?? !isUnlimited(known);

  function save(): boolean | Promise<boolean> {
    if (!isTouched && kind === undefined) return true;
    if (isLimited && (count === undefined || count > MOST_STOCK)) {
      showTip('提示', '库存必须为0～99999间整数');
      return false;
    }
    const limited = isLimited ? 1 : 0;
    const saleableStock = isLimited ? count : unlimitedStock;
    return act({
      on: `stock of ${skuCode}`,
      send: () => inTurn([gdCode], () => changeGoodsStatus([{ skuCode, limited, saleableStock }])),
      done: '修改成功',
      refused: '修改失败',
      about: `${label} 库存`,
      onDone: () => desk.goodsChanged(gdCode, withSku({ limited, stock: saleableStock }, skuCode)),
      onRefused: () => desk.readGoods(gdCode),
    });
  }

  return (
    <FormDialog title="编辑库存" onOk={save} onClose={onClose}>
      <View accessibilityRole="radiogroup" style={styles.kinds}>
        <Kind label="自定义库存" isChosen={isLimited} onPress={() => setKind(true)} />
        <Kind label="不限库存" isChosen={!isLimited} onPress={() => setKind(false)} />
      </View>
      {isLimited && (
        <View style={styles.row}>
          <StepButton
            sign="-"
            label="减少库存"
            disabled={!isCounted || !count}
            onPress={() => step(-1)}
          />
          <DialogInput
            accessibilityLabel="库存数量"
            accessibilityHint="可编辑数字，最大 99999"
            keyboardType="number-pad"
            selectTextOnFocus
            maxLength={String(MOST_STOCK).length}
            value={typed}
            onChangeText={setTyped}
            style={styles.number}
          />
          <StepButton
            sign="+"
            label="增加库存"
            disabled={!isCounted || (count ?? 0) >= MOST_STOCK}
            onPress={() => step(1)}
          />
        </View>
      )}
      {isLimited && isRead === false && !isTouched && (
        <Text accessibilityLiveRegion="polite" style={styles.unknown}>
          未能读取最新库存，请直接填写
        </Text>
      )}
    </FormDialog>
  );
}

interface KindProps {
  label: string;
  isChosen: boolean;
  onPress: () => void;
}

function Kind({ label, isChosen, onPress }: KindProps) {
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityState={{ checked: isChosen }}
      onPress={onPress}
      style={[styles.kind, isChosen && styles.chosen]}
    >
      <Text style={[styles.kindText, isChosen && styles.chosenText]}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  kinds: { flexDirection: 'row', gap: SPACE.s, marginTop: SPACE.s },
  kind: {
    flex: 1,
    minHeight: TOUCH,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: SHADE.line,
    borderRadius: RADIUS.small,
  },
  chosen: { borderColor: COLORS.primary, backgroundColor: SHADE.chosen },
  kindText: { fontSize: TEXT.body, color: INK.secondary },
  chosenText: { color: INK.link, fontWeight: '600' },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', marginTop: SPACE.m },
  unknown: { marginTop: SPACE.s, textAlign: 'center', fontSize: TEXT.small, color: INK.secondary },
  number: {
    width: 120,
    marginTop: 0,
    paddingHorizontal: SPACE.xs,
    fontSize: TEXT.figure,
    fontWeight: '600',
    textAlign: 'center',
  },
});
