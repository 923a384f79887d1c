import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { Field, FieldBlock, FieldInput } from '../../ui/forms/Field';
import { INK, SPACE, TEXT } from '../../ui/palette';
import { Gap } from '../kit/GapSentence';
import { PictureButton } from '../kit/PictureButton';
import { CouponDaysField } from './CouponDaysField';
import type { Coupon, CouponForm } from './couponForm';

interface CouponTierProps {
  form: CouponForm;
  coupon: Coupon;
  index: number;
}

/** One of the coupons that are all for the same customers. */
export function CouponTier({ form, coupon, index }: CouponTierProps) {
  const config = useStore(form.store, (state) => state.config);
  const change = (part: Partial<Coupon>) => form.changeCoupon(index, part);
  const title = `优惠券档位 ${index + 1}`;
  const gap = (amount: 'condition' | 'amount', name: string) => (
    <Gap
      accessibilityLabel={`${title}${name}`}
      placeholder={name}
      keyboardType="decimal-pad"
      value={coupon[amount]}
      onChangeText={(typed) => change({ [amount]: typed })}
    />
  );
  return (
    <>
      <FieldBlock name={title} isRequired>
        <View style={styles.row}>
          {gap('condition', '使用门槛')}
          {gap('amount', '面额')}
          <Text style={styles.unit}>元</Text>
          {index === 0 ? (
            <PictureButton
              picture="shop_cutoff_plus"
              label="添加优惠券档位"
              onPress={() => form.addCoupon('detailed')}
            />
          ) : (
            <PictureButton
              takesOut
              picture="shop_cutoff_subtract"
              label="删除档位"
              about={title}
              onPress={() => form.removeCoupon(index)}
            />
          )}
        </View>
      </FieldBlock>
      <Field name="发行量（张）" isRequired>
        <FieldInput
          accessibilityLabel={`${title}发行量`}
          placeholder="0"
          keyboardType="number-pad"
          value={coupon.count}
          onChangeText={(count) => change({ count })}
        />
      </Field>
      <CouponDaysField
        name="使用有效期（领券后）"
        coupon={title}
        config={config}
        days={coupon.days}
        onChange={(days) => change({ days })}
      />
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACE.s },
  unit: { color: INK.text, fontSize: TEXT.body },
});
