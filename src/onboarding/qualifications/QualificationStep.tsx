import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import type { SettleInfoDraft } from '../../api/application/application';
import { BalancedText } from '../../ui/BalancedText';
import { FlowButton } from '../../ui/onboardingKit/FlowButton';
import { OnboardingPageLayout } from '../../ui/onboardingKit/OnboardingPageLayout';
import { OnboardingProgressCard } from '../../ui/onboardingKit/OnboardingProgressCard';
import { ONBOARDING } from '../../ui/onboardingKit/onboardingPalette';
import { RADIUS, SPACE, TEXT } from '../../ui/palette';
import { STEP_TOTAL } from '../application/steps';
import { IdCardCard } from './IdCardCard';
import { LicenceCard } from './LicenceCard';
import { createQualifications, faultOf, type QualificationsModel } from './qualifications';
import type { QualificationPayload } from './savedQualifications';

interface QualificationStepProps {
  /** The application as it was saved so far. The step begins with its qualifications. */
  settleInfoDraft?: SettleInfoDraft | null;
  onBack: () => unknown;
  /** Saves the qualifications and leads on. The step waits for it, and stays when it fails. */
  onNext: (qualifications: QualificationPayload) => Promise<unknown>;
  /** Gets what the page held when it was left, saved or not. */
  onLeave?: (qualifications: QualificationPayload) => void;
}

/** The applicant photographs the papers, and corrects what was read from them. */
export function QualificationStep({
  settleInfoDraft,
  onBack,
  onNext,
  onLeave,
}: QualificationStepProps) {
  const [model] = useState(() => createQualifications(settleInfoDraft));
  const [isSaving, setIsSaving] = useState(false);
  const leave = useEffectEvent(() => {
    model.leave();
    onLeave?.(model.payload());
  });
  useEffect(() => () => leave(), []);

  async function submit() {
    setIsSaving(true);
    try {
      await onNext(model.payload());
    } finally {
      setIsSaving(false);
    }
  }

  return (
    <OnboardingPageLayout
      navTitle="资质上传"
      onBack={onBack}
      scroll
      busy={isSaving}
      scrollBottomExtra={24}
      footer={<Footer model={model} isSaving={isSaving} onSubmit={submit} onBack={onBack} />}
    >
      <OnboardingProgressCard
        stepTitle="第 3 步 · 资质上传"
        subtitle="上传有效期内的营业执照、食品经营许可证；身份证正反面在同一项内上传 2 张照片（人像面 + 国徽面）"
        stepIndex={3}
        stepTotal={STEP_TOTAL}
      />
      <View style={styles.head}>
        <Text style={styles.badge}>AI智能识别</Text>
        <BalancedText style={styles.hint}>
          上传证照后，AI自动识别关键信息，请核对识别结果，确认无误后提交审核
        </BalancedText>
      </View>
      <Text style={styles.hint}>每项从相册选择或拍照上传</Text>
      <View style={styles.papers}>
        <LicenceCard model={model} paper="business" />
        <LicenceCard model={model} paper="food" />
        <IdCardCard model={model} />
      </View>
    </OnboardingPageLayout>
  );
}

interface FooterProps {
  model: QualificationsModel;
  isSaving: boolean;
  onSubmit: () => unknown;
  onBack: () => unknown;
}

function Footer({ model, isSaving, onSubmit, onBack }: FooterProps) {
  const { business, food, idFront, idBack } = model.documents;
  const papers = useStore(model.store);
  const photos = [
    useStore(business.store),
    useStore(food.store),
    useStore(idFront.store),
    useStore(idBack.store),
  ];
  const fault = faultOf(papers, photos);
  return (
    <>
      {!!fault && <Text style={styles.fault}>{fault}</Text>}
      <FlowButton
        title={isSaving ? '上传中…' : '提交AI智能审核'}
        trailingArrow={!isSaving}
        busy={isSaving}
        disabled={!!fault}
        onPress={onSubmit}
      />
      <FlowButton title="返回上一步" variant="outline" onPress={onBack} />
    </>
  );
}

const styles = StyleSheet.create({
  head: { gap: SPACE.s, marginBottom: SPACE.s },
  badge: {
    alignSelf: 'flex-start',
    paddingHorizontal: SPACE.s,
    paddingVertical: SPACE.xs,
    borderRadius: RADIUS.small,
    backgroundColor: ONBOARDING.primarySoft,
    color: ONBOARDING.primaryDark,
    fontSize: TEXT.small,
    fontWeight: '600',
    overflow: 'hidden',
  },
  hint: { color: ONBOARDING.textSecondary, fontSize: TEXT.small, lineHeight: 20 },
  papers: { marginTop: SPACE.l, gap: SPACE.l },
  fault: {
    color: ONBOARDING.textSecondary,
    fontSize: TEXT.small,
    lineHeight: 18,
    textAlign: 'center',
  },
});
