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
import { isBlank } from '../util/text';
import { typedCount } from '../util/typed';
import { type GoodsChange, isUnlimited, MOST_STOCK } from './goodsState';
import { inTurn } from './inTurn';

interface StockDialogProps {
  /** Of which dish it is. */
  gdCode?: string;
  sku: GoodsSku;
  /** Names it for who has gone on: "商品 米饭". */
  label: string;
  /** The count that goes with a stock without limit. */
  unlimitedStock?: number;
  onClose: () => void;
  /** Hears what is different now, as far as that is known, and looks the rest up: it answers how it is now. */
  onChanged: (change: GoodsChange) => Promise<GoodsListItem | undefined>;
}

/** Sets how much is left of one specification. Open while it is drawn. */
export function StockDialog({
  gdCode,
  sku,
  label,
  unlimitedStock = MOST_STOCK,
  onClose,
  onChanged,
}: StockDialogProps) {
  /** As its own reading found it. Until then the count may be an hour old: one more than that is wrong. */
  const [now, setNow] = useState<GoodsSku | null>();
  const known = now ?? sku;
  const [stock, setStock, isTouched] = useTyped(Math.max(0, known.stock ?? 0), async () => {
    const goods = await onChanged({});
    setNow(goods?.skuList.find(({ skuCode }) => skuCode === sku.skuCode) ?? null);
  });
  const isCounted = isTouched || !!now;
  const [kind, setKind] = useState<boolean>();
  const isLimited = kind ?? !isUnlimited(known);
  /** What was typed and is no number. Without its point, "12.5" would become 125 under the finger. */
  const [unread, setUnread] = useState<string>();

  function type(text: string): void {
    const count = typedCount(text);
    if (count === undefined) setUnread(text);
    else change(count);
  }

  function change(count: number): void {
    setStock(count);
    setUnread(undefined);
  }

  function save(): boolean | Promise<boolean> {
    if (!isTouched && kind === undefined && unread === undefined) return true;
    if (isLimited && (unread !== undefined || stock > MOST_STOCK)) {
      showTip('提示', '库存必须为0～99999间整数');
      return false;
    }
    const { skuCode } = sku;
    const limited = isLimited ? 1 : 0;
    const saleableStock = isLimited ? stock : unlimitedStock;
    return act({
      on: `stock of ${skuCode}`,
      send: () => inTurn([gdCode], () => changeGoodsStatus([{ skuCode, limited, saleableStock }])),
      done: '修改成功',
      refused: '修改失败',
      about: `${label} 库存`,
      onDone: () => onChanged({ limited, stock: saleableStock }),
      onRefused: () => onChanged({}),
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
            disabled={!isCounted || stock <= 0}
            onPress={() => change(stock - 1)}
          />
          <DialogInput
            accessibilityLabel="库存数量"
            accessibilityHint="可编辑数字，最大 99999"
            keyboardType="number-pad"
            selectTextOnFocus
            clean={withinBounds}
            value={unread ?? String(stock)}
            onChangeText={type}
            style={styles.number}
          />
          <StepButton
            sign="+"
            label="增加库存"
            disabled={!isCounted || stock >= MOST_STOCK}
            onPress={() => change(stock + 1)}
          />
        </View>
      )}
      {isLimited && now === null && !isTouched && (
        <Text accessibilityLiveRegion="polite" style={styles.unknown}>
          未能读取最新库存，请直接填写
        </Text>
      )}
    </FormDialog>
  );
}

/** Nothing means 0. What is no number stays: without its point, "12.5" would become 125. */
function withinBounds(text: string): string {
  const count = isBlank(text) ? 0 : typedCount(text);
  return count === undefined ? text : String(Math.min(MOST_STOCK, count));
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
