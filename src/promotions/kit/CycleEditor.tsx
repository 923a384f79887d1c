import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { showTip } from '../../ui/dialogs';
import { DayChip } from '../../ui/forms/DayChip';
import { FieldBlock } from '../../ui/forms/Field';
import { RadioGroup } from '../../ui/forms/RadioGroup';
import { INK, SPACE, TEXT, TOUCH } from '../../ui/palette';
import { BrandCirclePlusIcon } from '../../ui/shopFlowIcons';
import { changedAt, withoutAt } from '../../util/listParts';
import { timeText } from './activityTimes';
import { OperationDateTimeSheet } from './OperationDateTimeSheet';
import { PictureButton } from './PictureButton';
import { BLANK_SLOT, MAX_TIME_SLOTS, type PromotionCycle, WEEKDAY_CHIPS } from './promotionCycle';
import { TimeButton } from './TimeButton';
import { pickedBound, type TimeSlot } from './timeSlots';

interface CycleEditorProps {
  cycle: PromotionCycle;
  onChange: (cycle: PromotionCycle) => void;
}

/**
 * On which days, and when on them, a promotion counts. What was chosen for weekdays and slots stays
 * while "every day" or "all day" hides it.
 */
export function CycleEditor({ cycle, onChange }: CycleEditorProps) {
  const { openType, openTimeType, weekApis } = cycle;
  const change = (part: Partial<PromotionCycle>) => onChange({ ...cycle, ...part });
  const toggleDay = (day: number) =>
    change({
      weekApis: weekApis.includes(day)
        ? weekApis.filter((other) => other !== day)
        : [...weekApis, day],
    });

  return (
    <>
      <FieldBlock name="生效周期" isRequired>
        <RadioGroup
          options={[
            [1, '每天'],
            [2, '指定周期'],
          ]}
          chosen={openType}
          onChoose={(chosen) => change({ openType: chosen })}
        />
        {openType === 2 && (
          <View style={styles.days}>
            {WEEKDAY_CHIPS.map(({ label, api }) => (
              <DayChip
                key={api}
                name={label}
                isChosen={weekApis.includes(api)}
                onPress={() => toggleDay(api)}
              />
            ))}
          </View>
        )}
      </FieldBlock>
      {openType === 2 && (
        <FieldBlock name="生效时段" isRequired>
          <RadioGroup
            options={[
              [1, '全天'],
              [2, '指定时段'],
            ]}
            chosen={openTimeType}
            onChoose={(chosen) => change({ openTimeType: chosen })}
          />
          {openTimeType === 2 && (
            <SlotRows slots={cycle.timeSlots} onChange={(timeSlots) => change({ timeSlots })} />
          )}
        </FieldBlock>
      )}
    </>
  );
}

interface SlotRowsProps {
  slots: readonly TimeSlot[];
  onChange: (slots: readonly TimeSlot[]) => void;
}

function SlotRows({ slots, onChange }: SlotRowsProps) {
  const [picking, setPicking] = useState<{ index: number; bound: keyof TimeSlot }>();

  function add() {
    if (slots.length < MAX_TIME_SLOTS) onChange([...slots, BLANK_SLOT]);
    else showTip('', '最多只能添加三个时段');
  }

  return (
    <>
      {slots.map((slot, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: slots may be equal and never change places
        <View key={index} style={styles.slot}>
          <TimeButton
            text={slot.begin}
            placeholder="开始时间"
            onPress={() => setPicking({ index, bound: 'begin' })}
          />
          <Text style={styles.dash}>-</Text>
          <TimeButton
            text={slot.end}
            placeholder="结束时间"
            onPress={() => setPicking({ index, bound: 'end' })}
          />
          <PictureButton
            takesOut
            picture="icon_recycleDel"
            label="删除时段"
            onPress={() => slots.length > 1 && onChange(withoutAt(slots, index))}
          />
        </View>
      ))}
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="新增生效时段"
        onPress={add}
        style={styles.add}
      >
        <BrandCirclePlusIcon />
        <Text style={styles.addText}>新增生效时段</Text>
      </Pressable>
      {picking && (
        <OperationDateTimeSheet
          mode="time"
          value={todayAt(slots[picking.index]?.[picking.bound])}
          onConfirm={(moment) => {
            const { index, bound } = picking;
            setPicking(undefined);
            onChange(changedAt(slots, index, pickedBound(bound, timeText(moment))));
          }}
          onCancel={() => setPicking(undefined)}
        />
      )}
    </>
  );
}

function todayAt(time = ''): Date {
  const [, hour = 9, minute = 0] = /^(\d{1,2}):(\d\d)$/.exec(time) ?? [];
  return new Date(new Date().setHours(Number(hour), Number(minute), 0, 0));
}

const styles = StyleSheet.create({
  days: { flexDirection: 'row', gap: SPACE.xs },
  slot: { flexDirection: 'row', alignItems: 'center', gap: SPACE.s },
  dash: { color: INK.secondary },
  add: { minHeight: TOUCH, flexDirection: 'row', alignItems: 'center', gap: SPACE.s },
  addText: { color: INK.link, fontSize: TEXT.body },
});
