import { useState } from 'react';
import { Image, Pressable, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { useStore } from 'zustand';
import type { AccountInfo } from '../../api/accounts/accountInfo';
import { useActing } from '../../records/underWay';
import {
  formatBusinessHoursLines,
  formatBusinessHoursRowSubtitle,
  formatSlot,
  isComplete,
  type OpenTimeGroup,
  WEEKDAYS,
} from '../../shop/hours/openTimeGroups';
import { TimeWheel } from '../../shop/hours/TimeWheel';
import { Button } from '../../ui/Button';
import { DayChip } from '../../ui/forms/DayChip';
import { FormScrollView } from '../../ui/forms/FormScrollView';
import { type ImageKey, imageSourceMap } from '../../ui/images';
import { Opened } from '../../ui/Loaded';
import { thenHold } from '../../ui/layers/tappedPlace';
import { PageFooter } from '../../ui/PageFooter';
import { INK, RADIUS, SHADE, SPACE, TEXT, TOUCH } from '../../ui/palette';
import { SectionCard } from '../../ui/SectionCard';
import { BrandCirclePlusIcon } from '../../ui/shopFlowIcons';
import { TabPage } from '../../ui/TabPage';
import { unbroken } from '../../util/text';
import { type BusinessHours, createBusinessHours, HOURS, hoursToEdit } from './businessHours';

/** 设置营业时间: when the shop takes orders. */
export function ShopBusinessHoursScreen({ onBack }: { onBack: () => void }) {
  return (
    <TabPage title="设置营业时间" onBack={onBack}>
      {/* A save replaces all hours, so nothing is changed before they are known. */}
      <Opened by={hoursToEdit}>{(shop) => <HoursForm shop={shop} onSaved={onBack} />}</Opened>
    </TabPage>
  );
}

function HoursForm({ shop, onSaved }: { shop: AccountInfo; onSaved: () => void }) {
  const [hours] = useState(() => createBusinessHours(shop));
  const { groups, wheel } = useStore(hours.store);
  const isSaving = useActing(HOURS) !== undefined;
  return (
    <>
      <FormScrollView isSaving={isSaving} contentContainerStyle={styles.page}>
        <SectionCard title="营业时间">
          <Text numberOfLines={12} style={styles.summary}>
            {/* Hours of long ago are a mere text, which no group can show. */}
            {unbroken(
              formatBusinessHoursLines(groups).join('\n') ||
                formatBusinessHoursRowSubtitle(shop) ||
                '未设置',
            )}
          </Text>
        </SectionCard>
        {groups.map((group, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a card keeps nothing of its own
          <GroupCard key={index} hours={hours} index={index} group={group} />
        ))}
        <AddButton label="新增营业日" onPress={hours.addGroup} />
      </FormScrollView>
      <PageFooter>
        <Button
          label={isSaving ? '提交中...' : '确认提交'}
          accessibilityLabel="确认提交"
          busy={isSaving}
          onPress={() => hours.save(onSaved)}
        />
      </PageFooter>
      {wheel && (
        <TimeWheel
          // Built anew for the second time, so that a hurried tap does not confirm both.
          key={wheel.end}
          title={wheel.end === 'begin_time' ? '开始时间' : '结束时间'}
          time={wheel.time}
          onConfirm={hours.confirmTime}
          onCancel={hours.closeWheel}
        />
      )}
    </>
  );
}

interface GroupCardProps {
  hours: BusinessHours;
  index: number;
  group: OpenTimeGroup;
}

/** Some weekdays and their times. */
function GroupCard({ hours, index, group }: GroupCardProps) {
  const slots = group.shop_open_setting;
  return (
    <SectionCard
      title="营业日"
      aside={
        <RemoveButton
          label="删除本组营业日"
          picture="icon_delete_activity"
          onPress={() => hours.removeGroup(index)}
          style={styles.atEnd}
        />
      }
    >
      <View style={styles.days}>
        {WEEKDAYS.map((name, day) => (
          <DayChip
            key={name}
            name={name}
            isChosen={group.week_ids.includes(day + 1)}
            onPress={() => hours.toggleDay(index, day + 1)}
          />
        ))}
      </View>
      <Text style={styles.heading}>营业时段</Text>
      {slots.map((slot, position) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a row keeps nothing of its own
        <View key={position} style={styles.slot}>
          {slots.length > 1 ? (
            <RemoveButton
              label="删除此时段"
              picture="qiv_dellll_button_icon"
              onPress={() => hours.removeSlot({ group: index, slot: position })}
            />
          ) : (
            <View style={styles.remove} />
          )}
          <Pressable
            accessibilityRole="button"
            accessibilityLabel="选择时间段"
            accessibilityValue={{ text: isComplete(slot) ? formatSlot(slot) : '未选择' }}
            onPress={() => hours.chooseTimes({ group: index, slot: position })}
            style={({ pressed }) => [styles.times, pressed && styles.pressed]}
          >
            <Text style={[styles.timesText, !isComplete(slot) && styles.placeholder]}>
              {isComplete(slot) ? formatSlot(slot) : '请选择时间段'}
            </Text>
          </Pressable>
        </View>
      ))}
      <AddButton label="新增营业时段" onPress={() => hours.addSlot(index)} />
    </SectionCard>
  );
}

interface RemoveButtonProps {
  label: string;
  picture: ImageKey;
  onPress: () => void;
  style?: ViewStyle;
}

function RemoveButton({ label, picture, onPress, style }: RemoveButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={thenHold(onPress)}
      style={[styles.remove, style]}
    >
      <Image source={imageSourceMap[picture]} style={styles.removeIcon} />
    </Pressable>
  );
}

function AddButton({ label, onPress }: { label: string; onPress: () => void }) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={({ pressed }) => [styles.add, pressed && styles.pressed]}
    >
      <BrandCirclePlusIcon size={20} />
      <Text style={styles.addText}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  page: { padding: SPACE.m, gap: SPACE.m },
  summary: { color: INK.text, fontSize: TEXT.body, lineHeight: 24 },
  heading: { marginTop: SPACE.s, color: INK.text, fontSize: TEXT.body, fontWeight: '600' },
  /** The icon stands in line with the edge of what is above and below, not in the middle. */
  remove: { width: TOUCH, height: TOUCH, justifyContent: 'center' },
  atEnd: { alignItems: 'flex-end' },
  removeIcon: { width: 22, height: 22 },
  days: { flexDirection: 'row', gap: SPACE.xs },
  slot: { flexDirection: 'row', alignItems: 'center' },
  times: {
    flex: 1,
    minHeight: TOUCH,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: RADIUS.small,
    backgroundColor: SHADE.ground,
  },
  timesText: { color: INK.text, fontSize: TEXT.body, fontWeight: '600' },
  placeholder: { color: INK.placeholder, fontWeight: '400' },
  pressed: { opacity: 0.7 },
  add: {
    minHeight: TOUCH,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACE.s,
  },
  addText: { color: INK.link, fontSize: TEXT.body },
});
