import { Field, FieldInput } from '../../ui/forms/Field';
import { FormSection } from '../../ui/forms/FormSection';
import { ActivityPeriodField } from './ActivityPeriodField';
import { CycleEditor } from './CycleEditor';
import type { PromotionBasics } from './promotionBasics';

interface PromotionBasicsFieldsProps {
  basics: PromotionBasics;
  onChange: (change: Partial<PromotionBasics>) => void;
}

/** Asks what a promotion is called and when it counts. */
export function PromotionBasicsFields({ basics, onChange }: PromotionBasicsFieldsProps) {
  return (
    <FormSection title="活动基础信息设置">
      <Field name="活动名称" isRequired>
        <FieldInput
          accessibilityLabel="活动名称"
          placeholder="将展示在首页商家列表"
          value={basics.name}
          onChangeText={(name) => onChange({ name })}
        />
      </Field>
      <ActivityPeriodField period={basics.period} onChange={(period) => onChange({ period })} />
      <CycleEditor cycle={basics.cycle} onChange={(cycle) => onChange({ cycle })} />
    </FormSection>
  );
}
