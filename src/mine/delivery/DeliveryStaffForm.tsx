import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import { useStore } from 'zustand';
import type { DeliveryStaff } from '../../api/shop/deliveryStaff';
import type { Rows } from '../../records/rows';
import { useActing } from '../../records/underWay';
import { Button } from '../../ui/Button';
import { Field, FieldBlock, FieldCard, FieldInput } from '../../ui/forms/Field';
import { FormScrollView } from '../../ui/forms/FormScrollView';
import { RadioGroup } from '../../ui/forms/RadioGroup';
import { Opened } from '../../ui/Loaded';
import { PageFooter } from '../../ui/PageFooter';
import { INK, SPACE, TEXT } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import { createStaffForm, memberToEdit } from './deliveryStaff';

interface DeliveryStaffFormProps {
  staff: Rows<DeliveryStaff>;
  member?: DeliveryStaff;
  onBack: () => void;
}

/** 新增配送人员, or 编辑配送人员 where somebody is given. */
export function DeliveryStaffForm({ staff, member, onBack }: DeliveryStaffFormProps) {
  return (
    <TabPage title={member ? '编辑配送人员' : '新增配送人员'} onBack={onBack}>
      {member ? (
        <Opened by={() => memberToEdit(staff, member, onBack)}>
          {(now) => <StaffFields staff={staff} member={now} onBack={onBack} />}
        </Opened>
      ) : (
        <StaffFields staff={staff} onBack={onBack} />
      )}
    </TabPage>
  );
}

function StaffFields({ staff, member, onBack }: DeliveryStaffFormProps) {
  const [form] = useState(() => createStaffForm(staff, member));
  const { deliveryName, deliveryTel, deliveryFee, calculateType } = useStore(form.store);
  const isSaving = useActing(form.on) !== undefined;

  return (
    <>
      <FormScrollView isSaving={isSaving} contentContainerStyle={styles.page}>
        <FieldCard>
          <Field name="姓名">
            <FieldInput
              accessibilityLabel="配送人员姓名"
              placeholder="请输入姓名"
              maxLength={20}
              value={deliveryName}
              onChangeText={(typed) => form.change({ deliveryName: typed })}
            />
          </Field>
          <Field name="手机">
            <FieldInput
              accessibilityLabel="配送人员手机号"
              placeholder="请输入手机号"
              keyboardType="phone-pad"
              editable={!member}
              value={deliveryTel}
              onChangeText={(typed) => form.change({ deliveryTel: typed })}
              style={member && styles.fixed}
            />
          </Field>
        </FieldCard>
        <Text style={styles.note}>
          {member ? '薪酬计价方式将于次日0点生效' : '请仔细核对手机号，填写后无法修改'}
        </Text>
        <FieldCard>
          <FieldBlock name="薪酬计价">
            <RadioGroup
              options={[
                ['0', '按单计价'],
                ['1', '按小时计价'],
              ]}
              chosen={calculateType}
              onChoose={(chosen) => form.change({ calculateType: chosen })}
            />
          </FieldBlock>
          <Field name="薪酬">
            <FieldInput
              accessibilityLabel="薪酬金额"
              placeholder="请输入"
              unit={calculateType === '1' ? '元/小时' : '元/单'}
              keyboardType="decimal-pad"
              value={deliveryFee}
              onChangeText={(typed) => form.change({ deliveryFee: typed })}
            />
          </Field>
        </FieldCard>
      </FormScrollView>
      <PageFooter>
        <Button
          label={isSaving ? '保存中...' : '保存'}
          accessibilityLabel={isSaving ? '保存中' : '保存配送人员'}
          busy={isSaving}
          onPress={() => form.save(onBack)}
        />
      </PageFooter>
    </>
  );
}

const styles = StyleSheet.create({
  page: { padding: SPACE.m, gap: SPACE.m },
  fixed: { color: INK.secondary },
  note: { paddingHorizontal: SPACE.l, color: INK.secondary, fontSize: TEXT.small },
});
