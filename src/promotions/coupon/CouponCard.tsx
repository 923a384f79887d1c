import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useStore } from 'zustand';
import { Field, FieldButton, FieldInput } from '../../ui/forms/Field';
import { FormSection } from '../../ui/forms/FormSection';
import { OnOffSwitch } from '../../ui/OnOffSwitch';
import { CouponPickerSheet } from '../kit/CouponPickerSheet';
import { PictureButton } from '../kit/PictureButton';
import { CouponDaysField } from './CouponDaysField';
import type { Coupon, CouponForm } from './couponForm';
import { couponUserItems } from './couponOptions';

interface CouponCardProps {
  form: CouponForm;
  coupon: Coupon;
  index: number;
}

/** One of the coupons that each say for whom they are. */
export function CouponCard({ form, coupon, index }: CouponCardProps) {
  const config = useStore(form.store, (state) => state.config);
  const [isAskedForUser, setIsAskedForUser] = useState(false);
  const change = (part: Partial<Coupon>) => form.changeCoupon(index, part);
  const title = `优惠券${index + 1}`;
  const users = couponUserItems(config);

  const remove = (
    <PictureButton
      takesOut
      picture="icon_recycleDel"
      label={`删除${title}`}
      onPress={() => form.removeCoupon(index)}
    />
  );
  const typed = (key: 'condition' | 'amount', name: string) => (
    <Field name={name} isRequired>
      <FieldInput
        accessibilityLabel={`${title}${name}`}
        placeholder="0"
        unit="元"
        keyboardType="decimal-pad"
        value={coupon[key]}
        onChangeText={(text) => change({ [key]: text })}
      />
    </Field>
  );

  return (
    <FormSection title={title} aside={remove}>
      {typed('condition', '使用门槛')}
      {typed('amount', '代金券金额')}
      <Field name="优惠券数量" isRequired>
        <FieldInput
          accessibilityLabel={`${title}优惠券数量`}
          placeholder="输入优惠券数量"
          unit="张"
          keyboardType="number-pad"
          value={coupon.count}
          onChangeText={(count) => change({ count })}
        />
      </Field>
      <CouponDaysField
        name="使用有效期"
        coupon={title}
        config={config}
        days={coupon.days}
        onChange={(days) => change({ days })}
      />
      <Field name="用户类型" isRequired>
        <FieldButton
          accessibilityLabel={`${title}选择用户类型`}
          text={users.find(({ value }) => value === coupon.forUser)?.label}
          placeholder="选择用户类型"
          onPress={() => setIsAskedForUser(true)}
        />
      </Field>
      <Field name="是否与满减活动共享">
        <OnOffSwitch
          accessibilityLabel={`${title}是否与满减活动共享`}
          value={coupon.sharesReduce}
          onValueChange={(sharesReduce) => change({ sharesReduce })}
          style={styles.switch}
        />
      </Field>
      {isAskedForUser && (
        <CouponPickerSheet
          title="请选择用户类型"
          items={users}
          mode="commitWithDone"
          selectedValue={coupon.forUser}
          onCommit={(forUser) => change({ forUser })}
          onRequestClose={() => setIsAskedForUser(false)}
        />
      )}
    </FormSection>
  );
}

const styles = StyleSheet.create({
  switch: { alignSelf: 'flex-end' },
});
