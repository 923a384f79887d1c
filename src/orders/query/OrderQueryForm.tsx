import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useStore } from 'zustand';
import { Button } from '../../ui/Button';
import { CalendarDialog } from '../../ui/calendar/CalendarDialog';
import { localYmdDashPlusDays } from '../../ui/calendar/calendarBounds';
import { useToday } from '../../ui/calendar/useToday';
import { Field, FieldInput } from '../../ui/forms/Field';
import { FormScrollView } from '../../ui/forms/FormScrollView';
import { SHADE, SPACE } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import { toDashDay } from '../../util/days';
import { dayLabel } from '../orderTimes';
import { OptionSelect } from './OptionSelect';
import type { OrderQuery } from './orderQuery';
import {
  getPickerOptions,
  type OrderQueryFilter,
  type OrderQueryType,
  pickedStatus,
  typedOrderNo,
  typedPhone,
  withStatus,
} from './orderQueryFilter';
import { SelectButton } from './SelectButton';

interface OrderQueryFormProps {
  query: OrderQuery;
  onShowResults: () => void;
  onBack: () => void;
}

export function OrderQueryForm({ query, onShowResults, onBack }: OrderQueryFormProps) {
  const [filter, setFilter] = useState(query.begin);
  const { data: statuses = [] } = useStore(query.statuses.store);
  useEffect(() => void query.statuses.load(), [query]);

  const onChange = (change: Partial<OrderQueryFilter>) => setFilter({ ...filter, ...change });

  function onSubmit() {
    query.find(filter);
    onShowResults();
  }

  return (
    <TabPage title="订单查询" onBack={onBack}>
      <FormScrollView style={styles.page}>
        <Field name="下单时间">
          <DaySelect day={filter.orderDate} onChange={(orderDate) => onChange({ orderDate })} />
        </Field>
        <Field name="类型">
          <OptionSelect
            text={filter.type}
            accessibilityLabel={`选择订单类型，当前 ${filter.type}`}
            options={getPickerOptions('type', statuses)}
            selected={filter.type}
            onSelect={({ value }) => onChange({ type: value as OrderQueryType })}
          />
        </Field>
        <Field name="状态">
          <OptionSelect
            text={filter.statusDesc}
            accessibilityLabel={`选择订单状态，当前 ${filter.statusDesc}`}
            options={getPickerOptions('status', statuses)}
            selected={pickedStatus(filter)}
            onSelect={(option) => onChange(withStatus(option))}
          />
        </Field>
        <Field name="单号">
          <FieldInput
            accessibilityLabel="订单单号"
            accessibilityHint="可选填，仅数字"
            placeholder="请输入单号"
            keyboardType="number-pad"
            value={filter.orderNo}
            clean={typedOrderNo}
            onChangeText={(orderNo) => onChange({ orderNo })}
            returnKeyType="search"
            onSubmitEditing={onSubmit}
          />
        </Field>
        <Field name="电话">
          <FieldInput
            accessibilityLabel="下单手机号"
            accessibilityHint="可选填，11位手机号"
            placeholder="请输入电话"
            keyboardType="phone-pad"
            value={filter.phone}
            clean={typedPhone}
            onChangeText={(phone) => onChange({ phone })}
            returnKeyType="search"
            onSubmitEditing={onSubmit}
          />
        </Field>
        <Button
          label="查询"
          accessibilityLabel="按条件查询订单"
          onPress={onSubmit}
          style={styles.submit}
        />
      </FormScrollView>
    </TabPage>
  );
}

const DAYS_BACK = 60;

interface DaySelectProps {
  /** Empty stands for today. */
  day: string;
  onChange: (day: string) => void;
}

function DaySelect({ day, onChange }: DaySelectProps) {
  const [isOpen, setOpen] = useState(false);
  const today = useToday();
  const shownDay = day || toDashDay(today);
  return (
    <>
      <SelectButton
        text={dayLabel(shownDay)}
        accessibilityLabel={`选择下单时间，当前 ${dayLabel(shownDay)}`}
        isOpen={isOpen}
        onPress={() => setOpen(true)}
      />
      {isOpen && (
        <CalendarDialog
          value={shownDay}
          minDate={localYmdDashPlusDays(-DAYS_BACK, today)}
          maxDate={toDashDay(today)}
          onChange={onChange}
          onClose={() => setOpen(false)}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, paddingHorizontal: SPACE.l, backgroundColor: SHADE.white },
  submit: { marginTop: SPACE.xl },
});
