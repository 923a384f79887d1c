import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import {
  mergeSettleInfoDraftFromApiData,
  postMerchantSettleInfo,
  type SettleInfoDraft,
} from '../../api/application/application';
import {
  parseMerchantSettleAuditStatusFromPayload,
  pickMerchantSettleAuditRejectReasonFromDraft,
} from '../../api/application/auditAnswer';
import { createLoad } from '../../records/load';
import { BalancedText } from '../../ui/BalancedText';
import { FlowButton } from '../../ui/onboardingKit/FlowButton';
import { OnboardingPageLayout } from '../../ui/onboardingKit/OnboardingPageLayout';
import { OnboardingProgressCard } from '../../ui/onboardingKit/OnboardingProgressCard';
import { ONBOARDING } from '../../ui/onboardingKit/onboardingPalette';
import { useReturn } from '../../ui/Place';
import { CARD, SPACE, TEXT } from '../../ui/palette';
import { STEP_TOTAL } from './steps';

interface SettleAuditStatusStepProps {
  infoDraft: SettleInfoDraft;
  settleMp: string;
  /** The application was read anew. */
  onAuditInfoSynced: (infoDraft: SettleInfoDraft) => void;
  onContinueSigning: () => void;
  onEditQualification: () => void;
  onBack: () => void;
}

/** Tells who comes back how the platform has judged the application. */
export function SettleAuditStatusStep({
  infoDraft,
  settleMp,
  onAuditInfoSynced,
  onContinueSigning,
  onEditQualification,
  onBack,
}: SettleAuditStatusStepProps) {
  const [info] = useState(() => createLoad(postMerchantSettleInfo));
  const isLoading = useStore(info.store, (state) => state.isLoading);
  const read = async () => {
    const answer = await info.load(settleMp);
    const record = answer !== undefined && mergeSettleInfoDraftFromApiData(answer, infoDraft);
    if (record) onAuditInfoSynced(record);
  };
  const readAtFirst = useEffectEvent(read);
  useEffect(() => {
    void readAtFirst();
    return info.clear;
  }, [info]);
  useReturn(read);

  const status = statusOf(infoDraft);
  const page = {
    rejected: {
      title: '审核未通过',
      text: '请根据下列说明修改资料后重新提交',
      card: (
        <WhiteCard
          title="拒绝原因"
          body={
            pickMerchantSettleAuditRejectReasonFromDraft(infoDraft) ||
            '暂无说明，如对结果有疑问请联系对接经理。'
          }
        />
      ),
      buttons: (
        <>
          <FlowButton title="返回修改资质" trailingArrow onPress={onEditQualification} />
          <FlowButton title="返回上一步" variant="outline" onPress={onBack} />
        </>
      ),
    },
    passed: {
      title: '审核通过',
      text: '您已通过平台审核，请继续完成认证签约。',
      card: (
        <WhiteCard body="接下来将进行实名/签约认证，请准备好法定代表人或经营者本人配合核验。" />
      ),
      buttons: (
        <>
          <FlowButton title="下一步：认证签约" trailingArrow onPress={onContinueSigning} />
          <FlowButton title="返回" variant="outline" onPress={onBack} />
        </>
      ),
    },
    inReview: {
      title: '审核中',
      text: '您的入驻申请正在审核中，请耐心等待。通过后我们会通知您继续下一步。',
      card: null,
      buttons: <FlowButton title="返回" variant="outline" onPress={onBack} />,
    },
  }[status];

  return (
    <OnboardingPageLayout navTitle="入驻审核" onBack={onBack} scroll footer={page.buttons}>
      <OnboardingProgressCard
        stepTitle="入驻进度"
        subtitle="平台审核"
        stepIndex={3}
        stepTotal={STEP_TOTAL}
      />
      <Text accessibilityRole="header" style={styles.title}>
        {page.title}
      </Text>
      <BalancedText style={styles.text}>{page.text}</BalancedText>
      {isLoading && status === 'rejected' && (
        <View style={styles.loading}>
          <ActivityIndicator color={ONBOARDING.primary} />
          <Text style={styles.text}>加载审核结果…</Text>
        </View>
      )}
      {page.card}
    </OnboardingPageLayout>
  );
}

function statusOf(infoDraft: SettleInfoDraft) {
  const status = parseMerchantSettleAuditStatusFromPayload(infoDraft);
  return status === 2 ? 'rejected' : status === 1 ? 'passed' : 'inReview';
}

function WhiteCard({ title, body }: { title?: string; body: ReactNode }) {
  return (
    <View style={styles.card}>
      {!!title && <Text style={styles.cardTitle}>{title}</Text>}
      <Text style={styles.cardText}>{body}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  title: { fontSize: TEXT.figure, fontWeight: '700', color: ONBOARDING.text },
  text: {
    marginTop: SPACE.xs,
    fontSize: TEXT.body,
    lineHeight: 23,
    color: ONBOARDING.textSecondary,
  },
  loading: { flexDirection: 'row', alignItems: 'center', gap: SPACE.s, marginTop: SPACE.m },
  card: { ...CARD, marginTop: SPACE.l, padding: SPACE.l, gap: SPACE.s },
  cardTitle: { fontSize: TEXT.body, fontWeight: '700', color: ONBOARDING.text },
  cardText: { fontSize: TEXT.body, lineHeight: 23, color: ONBOARDING.text },
});
