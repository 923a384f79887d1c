import { useEffect, useState } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import type { SettleInfoDraft } from '../../api/application/application';
import { useActing } from '../../records/underWay';
import { CheckOption } from '../../ui/forms/CheckOption';
import { imageSourceMap } from '../../ui/images';
import { FlowButton } from '../../ui/onboardingKit/FlowButton';
import { OnboardingPageLayout } from '../../ui/onboardingKit/OnboardingPageLayout';
import { OnboardingProgressCard } from '../../ui/onboardingKit/OnboardingProgressCard';
import { ONBOARDING } from '../../ui/onboardingKit/onboardingPalette';
import { PageStack } from '../../ui/pages';
import { RADIUS, SPACE, TEXT } from '../../ui/palette';
import { wording } from '../../util/wording';
import { STEP_TOTAL } from '../application/steps';
import { FaceidLivenessWebView } from './FaceidLivenessWebView';
import { createFaceCheck, FACE_CHECK, parseCertIdentityFromSettleDraft } from './faceCheck';

interface RealnameStepProps {
  /** The application, whose identity card says who is checked. */
  settleInfoDraft?: SettleInfoDraft | null;
  /** The mobile with which the applicant applies. */
  resolveMp: () => Promise<string | null | undefined>;
  onBack: () => unknown;
  /** The applicant was recognised, and has pressed 完成入驻. */
  onFaceVerified: () => unknown;
}

/** The applicant agrees to the terms and proves, by face, to be the one on the identity card. */
export function RealnameStep({
  settleInfoDraft,
  resolveMp,
  onBack,
  onFaceVerified,
}: RealnameStepProps) {
  const [identity] = useState(() => parseCertIdentityFromSettleDraft(settleInfoDraft));
  const [check] = useState(() => createFaceCheck({ identity, resolveMp }));
  const { isAgreed, isVerified } = useStore(check.store);
  const isBusy = useActing(FACE_CHECK) !== undefined;
  useEffect(() => check.leave, [check]);

  return (
    <>
      <OnboardingPageLayout
        navTitle="实名认证与签约"
        onBack={onBack}
        scroll
        scrollBottomExtra={32}
        footer={
          <>
            <FlowButton
              title={isVerified ? '完成入驻' : isBusy ? '核验中…' : '人脸认证'}
              trailingArrow={!isBusy}
              busy={isBusy}
              onPress={isVerified ? onFaceVerified : check.start}
            />
            <FlowButton title="返回上一步" variant="outline" onPress={onBack} />
          </>
        }
      >
        <OnboardingProgressCard
          stepTitle="第 4 步 · 实名认证与签约"
          subtitle="完成人脸核验，签署合作协议"
          stepIndex={4}
          stepTotal={STEP_TOTAL}
        />
        <View style={styles.cheer}>
          <Text style={styles.star}>★</Text>
          <View style={styles.cheerTexts}>
            <Text style={styles.cheerTitle}>还差最后一步就完成入驻啦！</Text>
            <Text style={styles.text}>
              {wording(
                '腾讯云增强版人脸核身（权威库）· 浮层 H5，与小程序/移动浏览器同源',
                '由法定代表人或经营者本人完成人脸核验',
              )}
            </Text>
          </View>
        </View>
        <Text style={styles.identity}>
          {identity
            ? `将核验实名：${identity.name} ${maskedIdNumber(identity.idNum)}`
            : '请先在第 3 步上传身份证并通过识别，以获取姓名与证件号'}
        </Text>
        <View style={styles.face}>
          <View style={[styles.ring, isVerified && styles.ringVerified]}>
            {isVerified ? (
              <Text style={styles.tick}>✓</Text>
            ) : (
              <Image source={imageSourceMap.tab_icon_mine} style={styles.person} />
            )}
          </View>
          <Text accessibilityLiveRegion="polite" style={styles.hint}>
            {isVerified
              ? '人脸核验已通过，可点击底部「完成入驻」继续。'
              : isBusy
                ? '准备核验页…'
                : `请先勾选下方协议，再点底部「人脸认证」开始核验${wording('（H5）', '')}`}
          </Text>
        </View>
        <CheckOption
          label={`我已阅读并同意入驻相关协议${wording('（演示勾选）', '')}`}
          isChecked={isAgreed}
          onChange={check.toggleAgreement}
        />
      </OnboardingPageLayout>
      <PageStack
        pages={check.pages}
        views={{
          provider: (visit, way) => (
            <FaceidLivenessWebView
              {...visit}
              onDone={(address) => check.finish(visit, address)}
              onRequestClose={way.back}
            />
          ),
        }}
      />
    </>
  );
}

/** Enough to recognise one's own number by. */
function maskedIdNumber(number: string): string {
  return number.length < 8 ? '****' : `${number.slice(0, 4)}****${number.slice(-4)}`;
}

const styles = StyleSheet.create({
  cheer: {
    flexDirection: 'row',
    gap: SPACE.m,
    padding: SPACE.l,
    borderRadius: ONBOARDING.radiusM,
    backgroundColor: ONBOARDING.warningBg,
  },
  star: { color: '#F5A623', fontSize: TEXT.figure },
  cheerTexts: { flex: 1, gap: SPACE.xs },
  cheerTitle: { color: ONBOARDING.text, fontSize: TEXT.body, fontWeight: '600' },
  text: { color: ONBOARDING.textSecondary, fontSize: TEXT.small, lineHeight: 18 },
  identity: { marginTop: SPACE.l, color: ONBOARDING.text, fontSize: TEXT.body, lineHeight: 22 },
  face: { alignItems: 'center', gap: SPACE.m, paddingVertical: SPACE.xl },
  ring: {
    width: 132,
    height: 132,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 4,
    borderColor: ONBOARDING.primaryMuted,
    borderRadius: RADIUS.round,
    backgroundColor: ONBOARDING.card,
  },
  ringVerified: { borderColor: ONBOARDING.success },
  tick: { color: ONBOARDING.passBadgeText, fontSize: 56 },
  person: { width: 56, height: 56 },
  hint: {
    color: ONBOARDING.textSecondary,
    fontSize: TEXT.small,
    lineHeight: 20,
    textAlign: 'center',
  },
});
