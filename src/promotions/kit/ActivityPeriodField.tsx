import { useState } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { showTip } from '../../ui/dialogs';
import { FieldBlock } from '../../ui/forms/Field';
import { imageSourceMap } from '../../ui/images';
import { INK, SPACE } from '../../ui/palette';
import {
  type ActivityPeriod,
  earliestDay,
  mergePickedDateKeepTime,
  type Picking,
  startPicking,
  withBound,
} from './activityPicking';
import { OperationDateTimeSheet } from './OperationDateTimeSheet';
import { TimeButton } from './TimeButton';

interface ActivityPeriodFieldProps {
  name?: string;
  period: ActivityPeriod;
  onChange: (period: ActivityPeriod) => void;
}

/** When a promotion starts and when it ends. */
export function ActivityPeriodField({
  name = '活动时间',
  period,
  onChange,
}: ActivityPeriodFieldProps) {
  const [picking, setPicking] = useState<Picking>();
  const open = (bound: keyof ActivityPeriod) => setPicking(startPicking(period, bound, new Date()));

  function pick({ bound, phase, value }: Picking, picked: Date) {
    if (phase === 'date') {
      setPicking({ bound, phase: 'time', value: mergePickedDateKeepTime(picked, value) });
      return;
    }
    setPicking(undefined);
    const changed = withBound(period, bound, picked, new Date());
    if (changed) onChange(changed);
    else showTip('', '开始时间不能大于结束时间～');
  }

  return (
    <FieldBlock name={name} isRequired>
      <View style={styles.row}>
        <TimeButton text={period.begin} placeholder="活动开始时间" onPress={() => open('begin')} />
        <Text style={styles.dash}>-</Text>
        <TimeButton text={period.end} placeholder="活动结束时间" onPress={() => open('end')} />
        <Image source={imageSourceMap.cell_right_arrow_next} style={styles.arrow} />
      </View>
      {picking && (
        <OperationDateTimeSheet
          mode={picking.phase}
          value={picking.value}
          minimumDate={earliestDay(period, picking, new Date())}
          onConfirm={(picked) => pick(picking, picked)}
          onCancel={() => setPicking(undefined)}
        />
      )}
    </FieldBlock>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACE.s },
  dash: { color: INK.secondary },
  arrow: { width: 12, height: 12 },
});
