import { type ReactNode, useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { FlowButton } from '../../ui/onboardingKit/FlowButton';
import { OnboardingPageLayout } from '../../ui/onboardingKit/OnboardingPageLayout';
import { ONBOARDING } from '../../ui/onboardingKit/onboardingPalette';
import { CARD, SHADE, SPACE, TEXT } from '../../ui/palette';
import { ReviewingMark } from './ReviewingMark';
import { AI_REVIEW_CHECKLIST_LINES, createReviewModel } from './reviewModel';

interface AiReviewStepProps {
  settleMp: string;
  settleApplicationId: number | null;
  onContinue: () => unknown;
  onSkipToDecoration: () => unknown;
  onBack: () => void;
}

/** Hands the application in, and tells what the automatic review says. */
export function AiReviewStep({
  settleMp,
  settleApplicationId,
  onContinue,
  onSkipToDecoration,
  onBack,
}: AiReviewStepProps) {
  const [review] = useState(() => createReviewModel({ settleMp, settleApplicationId }));
  const { phase, line, isPassed, reasons } = useStore(review.store);
  useEffect(() => review.start(), [review]);

  const backButton = <FlowButton title="返回上一步" variant="outline" onPress={onBack} />;
  const laterButton = (
    <FlowButton
      title="先去店铺装修，稍后补充"
      variant="outline"
      trailingArrow
      onPress={onSkipToDecoration}
    />
  );
  const page = {
    reviewing: {
      body: <Reviewing line={line} />,
      buttons: (
        <>
          <FlowButton
            title={isPassed ? '智能审核进行中…' : '正在提交智能审核…'}
            disabled
            onPress={() => {}}
          />
          {backButton}
        </>
      ),
    },
    pass: {
      body: (
        <Verdict mark="✓" color={ONBOARDING.success} pill="审核通过" headline="资质审核通过！">
          <Text style={styles.text}>
            {'AI已完成全部校验，资质材料合格。\n还差最后一步就完成入驻啦！'}
          </Text>
        </Verdict>
      ),
      buttons: <FlowButton title="继续最后一步 — 实名认证" trailingArrow onPress={onContinue} />,
    },
    fail: {
      body: (
        <Verdict mark="×" color={SHADE.wrong} pill="审核不通过" headline="资质需要修改">
          <Text style={styles.text}>以下问题需要修正后重新提交</Text>
          {reasons.map((reason, index) => {
            const color = index % 2 === 0 ? SHADE.wrong : SHADE.waiting;
            return (
              <View key={reason} style={[styles.reason, { borderLeftColor: color }]}>
                <Text style={[styles.reasonTitle, { color }]}>审核说明</Text>
                <Text style={styles.reasonText}>{reason}</Text>
              </View>
            );
          })}
        </Verdict>
      ),
      buttons: (
        <>
          <FlowButton title="返回修改资料" onPress={onBack} />
          {laterButton}
        </>
      ),
    },
    unknown: {
      body: (
        <Verdict mark="?" color={SHADE.waiting} pill="等待结果" headline="暂未获取到审核结果">
          <Text style={styles.text}>
            {reasons.join('\n') || '请检查网络'}
            {'\n请稍后重新查询；若仍无结果，请返回上一步重新提交。'}
          </Text>
        </Verdict>
      ),
      buttons: (
        <>
          <FlowButton title="重新查询" onPress={review.lookAgain} />
          {laterButton}
          {backButton}
        </>
      ),
    },
  }[phase];

  return (
    <OnboardingPageLayout navTitle="AI 智能审核" onBack={onBack} scroll footer={page.buttons}>
      {page.body}
    </OnboardingPageLayout>
  );
}

function Reviewing({ line }: { line: number }) {
  return (
    <View style={styles.body}>
      <ReviewingMark />
      <Text style={[styles.pill, { color: ONBOARDING.primary }]}>AI审核中</Text>
      <Text accessibilityRole="header" style={styles.headline}>
        正在智能审核
      </Text>
      <View
        accessible
        accessibilityLabel={`AI 逐项核验资质，${AI_REVIEW_CHECKLIST_LINES[line]}`}
        accessibilityLiveRegion="polite"
        style={styles.checklist}
      >
        {AI_REVIEW_CHECKLIST_LINES.map((text, index) => (
          <View key={text} style={styles.line}>
            <View style={[styles.dot, index < line && styles.doneDot]}>
              {index < line && <Text style={styles.tick}>✓</Text>}
              {index === line && <ActivityIndicator size="small" color={ONBOARDING.primary} />}
            </View>
            <Text style={[styles.lineText, index === line && styles.activeLine]}>{text}</Text>
          </View>
        ))}
      </View>
    </View>
  );
}

interface VerdictProps {
  mark: string;
  color: string;
  pill: string;
  headline: string;
  children: ReactNode;
}

function Verdict({ mark, color, pill, headline, children }: VerdictProps) {
  return (
    <View style={styles.body}>
      <View aria-hidden style={[styles.mark, { backgroundColor: color }]}>
        <Text style={styles.markText}>{mark}</Text>
      </View>
      <Text style={[styles.pill, { color }]}>{pill}</Text>
      <Text accessibilityRole="header" accessibilityLiveRegion="polite" style={styles.headline}>
        {headline}
      </Text>
      {children}
    </View>
  );
}

const MARK = 76;
const DOT = 22;

const styles = StyleSheet.create({
  body: { alignItems: 'center', paddingTop: SPACE.xl },
  mark: {
    width: MARK,
    height: MARK,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: MARK / 2,
  },
  markText: { color: SHADE.white, fontSize: 40, fontWeight: '700' },
  pill: { marginTop: SPACE.l, fontSize: TEXT.small, fontWeight: '700' },
  headline: {
    marginTop: SPACE.xs,
    marginBottom: SPACE.m,
    fontSize: TEXT.figure,
    fontWeight: '700',
    color: ONBOARDING.text,
    textAlign: 'center',
  },
  text: {
    fontSize: TEXT.body,
    lineHeight: 23,
    color: ONBOARDING.textSecondary,
    textAlign: 'center',
  },
  reason: {
    ...CARD,
    alignSelf: 'stretch',
    marginTop: SPACE.m,
    padding: SPACE.l,
    borderLeftWidth: 4,
  },
  reasonTitle: { fontSize: TEXT.small, fontWeight: '700' },
  reasonText: { marginTop: SPACE.xs, fontSize: TEXT.body, lineHeight: 22, color: ONBOARDING.text },
  checklist: { ...CARD, alignSelf: 'stretch', padding: SPACE.l, gap: SPACE.l },
  line: { flexDirection: 'row', alignItems: 'center', gap: SPACE.m },
  dot: {
    width: DOT,
    height: DOT,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: DOT / 2,
    backgroundColor: ONBOARDING.bgInput,
  },
  doneDot: { backgroundColor: ONBOARDING.success },
  tick: { color: SHADE.white, fontSize: TEXT.small, fontWeight: '700' },
  lineText: { flex: 1, fontSize: TEXT.body, color: ONBOARDING.textSecondary },
  activeLine: { fontWeight: '600', color: ONBOARDING.primary },
});
