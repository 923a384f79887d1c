import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { Button } from '../../ui/Button';
import { InfoCallout } from '../../ui/onboardingKit/InfoCallout';
import { PageFooter } from '../../ui/PageFooter';
import { COLORS, INK, RADIUS, SHADE, SPACE, TEXT } from '../../ui/palette';
import { SectionCard } from '../../ui/SectionCard';
import { TabPage } from '../../ui/TabPage';

interface OnboardingKuaiqianIntroScreenProps {
  onBack: () => void;
  onStartForm: () => void;
  onViewProgress: () => void;
}

const STEPS = [
  '提交商户与结算账户资料（主体与证照需与入驻信息一致）',
  '快钱/合作银行审核（1~3 个工作日，以实际为准）',
  '电子签约 + 开户结果通知',
  '「结算统计」内展示月度结算金额与账单状态',
];

const MATERIALS = [
  '营业执照 / 法人身份证（与入驻一致可复用）',
  '结算银行卡：开户名、卡号、开户支行（对公需开户许可证）',
  '门店经营场景照片（部分类目）',
  '受益所有人信息（企业主体时）',
];

/** Why the shop applies once more, and what to have at hand. */
export function OnboardingKuaiqianIntroScreen({
  onBack,
  onStartForm,
  onViewProgress,
}: OnboardingKuaiqianIntroScreenProps) {
  return (
    <TabPage title="快钱进件说明" onBack={onBack}>
      <ScrollView contentContainerStyle={styles.body}>
        <InfoCallout>
          <Text style={styles.strong}>为何需要单独进件？{'\n'}</Text>
          入驻资质用于门店合规；<Text style={styles.strong}>快钱进件</Text>
          用于绑定收款账户、签约支付机构，完成后「结算统计」中的打款状态才会变为已结算。
        </InfoCallout>
        <SectionCard title="进件流程（示意）">
          {STEPS.map((text, index) => (
            <Line key={text} text={text}>
              <Text style={styles.number}>{index + 1}</Text>
            </Line>
          ))}
        </SectionCard>
        <SectionCard title="需准备资料清单">
          {MATERIALS.map((text) => (
            <Line key={text} text={text}>
              <Text style={styles.bullet}>•</Text>
            </Line>
          ))}
        </SectionCard>
      </ScrollView>
      <PageFooter>
        <View style={styles.buttons}>
          <Button label="开始填写进件资料" onPress={onStartForm} />
          <Button look="outlined" label="我已提交，查看进度" onPress={onViewProgress} />
        </View>
      </PageFooter>
    </TabPage>
  );
}

function Line({ text, children }: { text: string; children: ReactNode }) {
  return (
    <View style={styles.line}>
      {children}
      <Text style={styles.text}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  body: { padding: SPACE.m, gap: SPACE.l },
  strong: { fontWeight: '700' },
  line: { flexDirection: 'row', gap: SPACE.m },
  number: {
    width: 22,
    height: 22,
    borderRadius: RADIUS.round,
    backgroundColor: COLORS.primary,
    color: SHADE.white,
    fontSize: TEXT.small,
    lineHeight: 22,
    textAlign: 'center',
    overflow: 'hidden',
  },
  bullet: { width: 22, color: COLORS.primary, fontSize: TEXT.title, textAlign: 'center' },
  text: { flex: 1, color: INK.secondary, fontSize: TEXT.body, lineHeight: 22 },
  buttons: { gap: SPACE.m },
});
