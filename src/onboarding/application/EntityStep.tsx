import { useEffect, useState } from 'react';
import { Keyboard, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import type { SettleInviteSchool } from '../../api/application/inviteSchools';
import { SendCodeButton } from '../../login/SendCodeButton';
import { BottomSheet } from '../../ui/layers/BottomSheet';
import { SheetRow } from '../../ui/layers/SheetRow';
import { FlowButton } from '../../ui/onboardingKit/FlowButton';
import { OnboardingPageLayout } from '../../ui/onboardingKit/OnboardingPageLayout';
import { OnboardingProgressCard } from '../../ui/onboardingKit/OnboardingProgressCard';
import { ONBOARDING } from '../../ui/onboardingKit/onboardingPalette';
import { RoundedInput } from '../../ui/onboardingKit/RoundedInput';
import { SPACE, TEXT } from '../../ui/palette';
import { createEntityModel, type EntityModel } from './entityModel';
import type { Applicant } from './openApplication';
import { STEP_TOTAL } from './steps';

interface EntityStepProps {
  defaultPhone: string;
  /** The step waits until this has ended. */
  onNext: (applicant: Applicant) => Promise<unknown>;
  onBack: () => void;
}

/** Step 1: who applies. */
export function EntityStep({ defaultPhone, onNext, onBack }: EntityStepProps) {
  const [entity] = useState(() => createEntityModel({ defaultPhone, onNext }));
  const { phone, code, invite, isSubmitting, schools } = useStore(entity.store);
  useEffect(() => entity.start(), [entity]);

  function requestCode() {
    Keyboard.dismiss();
    return entity.requestCode();
  }

  return (
    <>
      <OnboardingPageLayout
        navTitle="账号注册"
        onBack={onBack}
        scroll
        busy={isSubmitting}
        footer={
          <>
            <FlowButton
              title={isSubmitting ? '提交中…' : '下一步'}
              trailingArrow={!isSubmitting}
              busy={isSubmitting}
              onPress={entity.submit}
            />
            <FlowButton
              title="返回上一步"
              variant="outline"
              disabled={isSubmitting}
              onPress={onBack}
            />
          </>
        }
      >
        <OnboardingProgressCard
          stepTitle="第 1 步 · 主体信息"
          subtitle="用手机号注册商家账号，获取验证码"
          stepIndex={1}
          stepTotal={STEP_TOTAL}
        />
        <Text style={styles.instruction}>请使用可接收短信的手机号完成验证</Text>
        <RoundedInput
          accessibilityLabel="负责人手机号"
          placeholder="负责人手机号"
          keyboardType="phone-pad"
          autoComplete="tel-national"
          value={phone}
          onChangeText={entity.typePhone}
          // What the phone fills in by itself may be told only now.
          onEndEditing={({ nativeEvent: { text } }) => text && entity.typePhone(text)}
        />
        <View style={styles.codeRow}>
          <RoundedInput
            accessibilityLabel="验证码"
            placeholder="请输入验证码"
            keyboardType="number-pad"
            autoComplete="one-time-code"
            maxLength={8}
            value={code}
            onChangeText={entity.typeCode}
            containerStyle={styles.code}
          />
          <SendCodeButton
            checkCode={entity.checkCode}
            waitHint="秒后可重新获取验证码"
            onPress={requestCode}
          />
        </View>
        <View style={styles.inviteHead}>
          <Text style={styles.inviteLabel}>邀请码</Text>
          <Text style={styles.optional}>选填</Text>
        </View>
        <RoundedInput
          accessibilityLabel="邀请码"
          accessibilityHint="选填，服务商或商户邀请码"
          placeholder="服务商邀请码或商户邀请码（选填）"
          autoCapitalize="characters"
          autoCorrect={false}
          clean={inCapitals}
          value={invite}
          onChangeText={entity.typeInvite}
          style={!invite && styles.longPlaceholder}
        />
        <Text style={styles.hint}>
          填写后将在下一步校验邀请码类型；服务商邀请码可同步学校信息。留空也可继续注册。
        </Text>
      </OnboardingPageLayout>
      {schools && <SchoolSheet entity={entity} schools={schools} />}
    </>
  );
}

const inCapitals = (text: string) => text.toUpperCase();

interface SchoolSheetProps {
  entity: EntityModel;
  schools: readonly SettleInviteSchool[];
}

function SchoolSheet({ entity, schools }: SchoolSheetProps) {
  return (
    <BottomSheet title="选择学校" onClose={entity.closeSchools} style={styles.sheet}>
      <Text style={styles.sheetHint}>该邀请码关联多所学校，请选择要绑定的学校</Text>
      <ScrollView bounces={false} style={styles.schools}>
        {schools.map((school) => (
          <SheetRow
            key={school.school_id}
            label={school.school_name}
            subtitle={school.city_name}
            onPress={() => void entity.chooseSchool(school)}
          />
        ))}
      </ScrollView>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  /** So it can be read to its end on a small phone. */
  longPlaceholder: { fontSize: TEXT.small },
  instruction: { marginBottom: SPACE.m, fontSize: TEXT.body, color: ONBOARDING.textSecondary },
  codeRow: { flexDirection: 'row', alignItems: 'center', gap: SPACE.m, marginBottom: SPACE.m },
  code: { flex: 1, marginBottom: 0 },
  inviteHead: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.s,
    marginVertical: SPACE.s,
  },
  inviteLabel: { fontSize: TEXT.body, fontWeight: '600', color: ONBOARDING.text },
  optional: {
    paddingHorizontal: SPACE.s,
    paddingVertical: 2,
    borderRadius: 4,
    backgroundColor: ONBOARDING.bgInput,
    fontSize: TEXT.tiny,
    color: ONBOARDING.textSecondary,
    overflow: 'hidden',
  },
  hint: { fontSize: TEXT.small, lineHeight: 19, color: ONBOARDING.textSecondary },
  sheet: { maxHeight: '70%' },
  sheetHint: {
    paddingHorizontal: SPACE.l,
    paddingVertical: SPACE.m,
    fontSize: TEXT.small,
    color: ONBOARDING.textSecondary,
  },
  schools: { maxHeight: 360 },
});
