import { useState } from 'react';
import type { PromotionActConfig } from '../../api/promotions/promotionActConfig';
import { Field, FieldButton } from '../../ui/forms/Field';
import { CouponPickerSheet } from '../kit/CouponPickerSheet';
import { couponPeriods, periodLabel } from './couponOptions';

interface CouponDaysFieldProps {
  name: string;
  /** Which coupon is meant, as it is spoken. */
  coupon: string;
  config?: PromotionActConfig;
  days: string;
  onChange: (days: string) => void;
}

/** For how many days a coupon can be used once a customer has it. */
export function CouponDaysField({ name, coupon, config, days, onChange }: CouponDaysFieldProps) {
  const [isAsked, setIsAsked] = useState(false);
  const periods = couponPeriods(config);
  return (
    <Field name={name} isRequired>
      <FieldButton
        accessibilityLabel={`${coupon}选择使用有效期`}
        text={periods.find(({ value }) => value === days)?.label ?? periodLabel(days)}
        placeholder="选择使用有效期"
        onPress={() => setIsAsked(true)}
      />
      {isAsked && (
        <CouponPickerSheet
          title="请选择使用有效期"
          items={periods}
          mode="tapCommit"
          onCommit={onChange}
          onRequestClose={() => setIsAsked(false)}
        />
      )}
    </Field>
  );
}
