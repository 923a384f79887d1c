import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { Button } from '../../ui/Button';
import { showTip } from '../../ui/dialogs';
import { Field, FieldInput } from '../../ui/forms/Field';
import { BottomSheet } from '../../ui/layers/BottomSheet';
import { SPACE } from '../../ui/palette';
import { typedCount } from '../../util/typed';
import { LimitField } from '../kit/LimitField';
import { type PurchaseLimit, UNLIMITED } from '../kit/purchaseLimit';
import { discountFault, type TimePromoGoodsLine, type TimePromoType } from './goodsLine';

type GoodsTerms = Pick<TimePromoGoodsLine, 'perOrder' | 'stock'> & { discount?: string };

interface GoodsTermsSheetProps {
  terms: GoodsTerms;
  /** The terms are for all dishes at once, and their price is asked for, too. */
  typeOfAll?: TimePromoType;
  onOk: (terms: GoodsTerms) => void;
  onClose: () => void;
}

/** Asks how many of a dish an order may hold, and how many go in a day. */
export function GoodsTermsSheet({ terms, typeOfAll, onOk, onClose }: GoodsTermsSheetProps) {
  const [perOrder, setPerOrder] = useState(terms.perOrder);
  const [stock, setStock] = useState(terms.stock);
  const [discount, setDiscount] = useState(terms.discount ?? '');

  function confirm() {
    const priceFault = typeOfAll && discountFault(typeOfAll, discount);
    const [orders, day] = [counted(perOrder), counted(stock)];
    if (priceFault) showTip('', priceFault);
    else if (!orders) showTip('', '请输入有效的每单限购数量');
    else if (!day) showTip('', '请输入有效的每日库存');
    else {
      onOk({ perOrder: orders, stock: day, ...(typeOfAll && { discount: discount.trim() }) });
      onClose();
    }
  }

  return (
    <BottomSheet title="设置限购/库存" onClose={onClose}>
      <ScrollView keyboardShouldPersistTaps="handled" style={styles.fields}>
        {typeOfAll && (
          <Field name="优惠力度" isRequired>
            <FieldInput
              accessibilityLabel="优惠力度"
              placeholder="请输入优惠力度"
              unit={typeOfAll === 1 ? '¥' : '%'}
              keyboardType="decimal-pad"
              value={discount}
              onChangeText={setDiscount}
            />
          </Field>
        )}
        <LimitField
          name="每单限购"
          help="每单限购总数：限制每笔订单中参与本促销的商品总件数。"
          words={WORDS}
          limit={perOrder}
          onChange={setPerOrder}
        />
        <LimitField
          name="每日库存"
          help="每日库存：每日可供售卖的促销商品数量上限。"
          words={WORDS}
          placeholder="请输入库存数量"
          limit={stock}
          onChange={setStock}
        />
      </ScrollView>
      <Button
        label="确定"
        accessibilityLabel={typeOfAll ? '确定批量设置' : '确定'}
        onPress={confirm}
        style={styles.ok}
      />
    </BottomSheet>
  );
}

const WORDS = ['不限购', '限购'] as const;

/** With its count as it is understood; nothing when it is none. */
function counted(limit: PurchaseLimit): PurchaseLimit | undefined {
  if (limit.isUnlimited) return UNLIMITED;
  const count = typedCount(limit.text);
  return count ? { isUnlimited: false, text: String(count) } : undefined;
}

const styles = StyleSheet.create({
  fields: { flexGrow: 0, paddingHorizontal: SPACE.l },
  ok: { marginTop: SPACE.l, marginHorizontal: SPACE.l },
});
