import { useStore } from 'zustand';
import { FormSection } from '../../ui/forms/FormSection';
import { OptionField } from '../kit/OptionField';
import { type GroupBuyForm, groupBuyOptions, validTimeOf } from './groupBuyForm';

/** Where a group-buy counts, for whom, and how long a group may take. */
export function GroupBuyAudience({ form }: { form: GroupBuyForm }) {
  const state = useStore(form.store);
  const options = groupBuyOptions(state.config);
  return (
    <FormSection title="选择活动方式">
      <OptionField
        name="活动覆盖平台范围："
        options={options.terminal}
        value={state.terminal}
        onChange={(terminal) => form.change({ terminal })}
      />
      <OptionField
        name="参与人群："
        options={options.partner}
        value={state.partner}
        onChange={(partner) => form.change({ partner })}
      />
      <OptionField
        name="拼团截止时间"
        help={state.config?.valid_time_help?.trim() || '选择拼团成团截止时间。'}
        options={options.validTime}
        value={validTimeOf(state)}
        onChange={(validTime) => form.change({ validTime })}
      />
    </FormSection>
  );
}
