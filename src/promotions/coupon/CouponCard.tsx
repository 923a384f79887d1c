import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useStore } from 'zustand';
import { Field, FieldButton, FieldInput } from '../../ui/forms/Field';
import { FormSection } from '../../ui/forms/FormSection';
import { OnOffSwitch } from '../../ui/OnOffSwitch';
import { CouponPickerSheet } from '../kit/CouponPickerSheet';
import { PictureButton } from '../kit/PictureButton';
import type { Coupon, CouponForm, CouponShop } from './couponForm';
import { couponPeriods, couponUserItems, periodLabel } from './couponOptions';

interface CouponCardProps {
  form: CouponForm;
  coupon: Coupon;
  index: number;
  layout: CouponShop['layout'];
}

/** One of the coupons of a promotion. */
export function CouponCard({ form, coupon, index, layout }: CouponCardProps) {
  const config = useStore(form.store, (state) => state.config);
  const [asked, setAsked] = useState<'days' | 'forUser'>();
  const change = (part: Partial<Coupon>) => form.changeCoupon(index, part);
  const words = WORDS[layout];
  const title = `${words.title}${index + 1}`;
  const isGrouped = layout === 'grouped';
  const periods = couponPeriods(config);
  const users = couponUserItems(config);
  const labelOf = (items: typeof periods, chosen: string) =>
    items.find(({ value }) => value === chosen)?.label;

  const remove = (
    <PictureButton
      takesOut
      picture="icon_recycleDel"
      label={`删除${title}`}
      onPress={() => form.removeCoupon(index)}
    />
  );
  const typed = (key: 'condition' | 'amount' | 'count', name: string, unit: string) => (
    <Field name={name} isRequired>
      <FieldInput
        accessibilityLabel={`${title}${name}`}
        placeholder={key === 'count' && isGrouped ? '输入优惠券数量' : '0'}
        unit={unit}
        keyboardType={key === 'count' ? 'number-pad' : 'decimal-pad'}
        value={coupon[key]}
        onChangeText={(text) => change({ [key]: text })}
      />
    </Field>
  );

  return (
    <FormSection title={title} aside={remove}>
      {typed('condition', '使用门槛', '元')}
      {typed('amount', words.amount, '元')}
      {typed('count', words.count, '张')}
      <Field name={words.days} isRequired>
        <FieldButton
          accessibilityLabel={`${title}选择使用有效期`}
          text={labelOf(periods, coupon.days) ?? periodLabel(coupon.days)}
          placeholder="选择使用有效期"
          onPress={() => setAsked('days')}
        />
      </Field>
      {isGrouped && (
        <>
          <Field name="用户类型" isRequired>
            <FieldButton
              accessibilityLabel={`${title}选择用户类型`}
              text={labelOf(users, coupon.forUser)}
              placeholder="选择用户类型"
              onPress={() => setAsked('forUser')}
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
        </>
      )}
      {asked === 'days' && (
        <CouponPickerSheet
          title="请选择使用有效期"
          items={periods}
          mode="tapCommit"
          onCommit={(days) => change({ days })}
          onRequestClose={() => setAsked(undefined)}
        />
      )}
      {asked === 'forUser' && (
        <CouponPickerSheet
          title="请选择用户类型"
          items={users}
          mode="commitWithDone"
          selectedValue={coupon.forUser}
          onCommit={(forUser) => change({ forUser })}
          onRequestClose={() => setAsked(undefined)}
        />
      )}
    </FormSection>
  );
}

const WORDS = {
  grouped: { title: '优惠券', amount: '代金券金额', count: '优惠券数量', days: '使用有效期' },
  detailed: {
    title: '优惠券档位 ',
    amount: '面额',
    count: '发行量',
    days: '使用有效期（领券后）',
  },
};

const styles = StyleSheet.create({
  switch: { alignSelf: 'flex-end' },
});
