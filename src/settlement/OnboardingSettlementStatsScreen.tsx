import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import type { Load } from '../records/load';
import { Button } from '../ui/Button';
import { showTip } from '../ui/dialogs';
import { LoadFailure } from '../ui/lists/ListFooter';
import { CARD, COLORS, INK, LOGIN_BLUE_GROUND, RADIUS, SPACE, TEXT } from '../ui/palette';
import { SectionCard } from '../ui/SectionCard';
import type { KuaiqianProgressCard } from './account/kuaiqianProgress';
import type { SettledDay } from './daySettlement';
import type { FiguresLook } from './figuresLook';
import { SettlementFigures } from './SettlementFigures';
import { yyyyMmDdToDotDisplay, yyyyMmDdToMonthDay } from './settleDays';
import { formatYuanGroupedFromString } from './settleMoney';
import type { SettlementOverview } from './settlementOverview';

interface OnboardingSettlementStatsScreenProps {
  overview: Load<SettlementOverview>;
  /** How the application for the settlement account stands. */
  progress: Load<{ card?: KuaiqianProgressCard }>;
  onOpenDay: (day: SettledDay) => void;
  onOpenHistory: () => void;
  onSupplementKuaiqian: () => void;
  onViewKuaiqianProgress: () => void;
}

const yuan = (amount?: string) => `¥${formatYuanGroupedFromString(amount)}`;

const LOOK: FiguresLook = {
  income: yuan,
  sales: yuan,
  today: yyyyMmDdToDotDisplay,
  day: yyyyMmDdToMonthDay,
  range: (start, end) => `${yyyyMmDdToDotDisplay(start)} - ${yyyyMmDdToDotDisplay(end)}`,
  todayHint: '点击查看当日实收金额明细',
  salesHint: '左：营业额明细 · 右：退款扣减明细',
  noWeek: '暂无近一周汇总，请下拉刷新',
};

/** The figures of the shop, and the way to the account through which it is paid. */
export function OnboardingSettlementStatsScreen({
  overview,
  progress,
  onOpenDay,
  onOpenHistory,
  onSupplementKuaiqian,
  onViewKuaiqianProgress,
}: OnboardingSettlementStatsScreenProps) {
  return (
    <SettlementFigures
      overview={overview}
      look={LOOK}
      onOpenDay={onOpenDay}
      onOpenHistory={onOpenHistory}
    >
      <FilmCard />
      <AccountCard
        progress={progress}
        onSupplement={onSupplementKuaiqian}
        onView={onViewKuaiqianProgress}
      />
    </SettlementFigures>
  );
}

interface AccountCardProps {
  progress: OnboardingSettlementStatsScreenProps['progress'];
  onSupplement: () => void;
  onView: () => void;
}

/**
 * The account through which the shop is paid. Nobody is asked again for what was accepted, or told that they have
 * none where nobody knows.
 */
function AccountCard({ progress, onSupplement, onView }: AccountCardProps) {
  const { data, failure } = useStore(progress.store);
  if (!data) {
    return (
      failure && (
        <SectionCard title="快钱结算进件">
          <Text style={styles.text}>暂时无法确认进件状态，请稍后查看进度。</Text>
          <LoadFailure from={progress} />
          {/* A service that refuses for good keeps nobody from applying. */}
          {!failure.kind && <Button look="text" label="去补充进件资料" onPress={onSupplement} />}
          <Button look="text" label="查看进度" onPress={onView} />
        </SectionCard>
      )
    );
  }
  const { text, button } = askOf(data.card);
  return (
    <SectionCard title="快钱结算进件">
      <Text style={styles.text}>{text}</Text>
      <View style={styles.buttons}>
        {button && <Button label={button} onPress={onSupplement} style={styles.main} />}
        <Button look="outlined" label="查看进度" onPress={onView} style={!button && styles.main} />
      </View>
    </SectionCard>
  );
}

function askOf(card?: KuaiqianProgressCard): { text: string; button?: string } {
  if (card?.passed) return { text: '结算账户已开通，平台可向您打款。', button: '更新资料' };
  if (card?.statusLabel.includes('审核中')) {
    return { text: '进件资料审核中，请留意审核与签约通知。' };
  }
  return {
    text: '未完成进件前，平台无法向您的对公/对私账户打款（与入驻资质分离，需在结算模块单独提交）。',
    button: '去补充进件资料',
  };
}

/** Announces a film that does not exist yet, and says so. */
function FilmCard() {
  return (
    <View style={styles.card}>
      <View style={styles.film}>
        <Text style={styles.filmBadge}>官方讲解</Text>
        <Text style={styles.play}>▶</Text>
        <Text style={styles.duration}>02:48</Text>
      </View>
      <Text numberOfLines={2} style={styles.title}>
        为什么要快钱进件？
      </Text>
      <Text numberOfLines={3} style={styles.text}>
        快钱合作模式 · 资金清结算流程 · 与入驻资质的关系
      </Text>
      <View style={styles.filmFoot}>
        <Text style={styles.text}>● 首次自动播放</Text>
        <Button
          look="text"
          size="small"
          label="点击重新观看"
          onPress={() => showTip('提示', '视频为示意，以实际上线为准')}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { ...CARD, padding: SPACE.l, gap: SPACE.s },
  title: { fontSize: TEXT.body, fontWeight: '600', color: INK.text },
  text: { fontSize: TEXT.small, lineHeight: 20, color: INK.secondary },
  buttons: { flexDirection: 'row', gap: SPACE.m, marginTop: SPACE.s },
  main: { flex: 1 },
  film: {
    height: 140,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: RADIUS.small,
    backgroundColor: LOGIN_BLUE_GROUND,
  },
  play: { fontSize: 32, color: COLORS.primary },
  filmBadge: {
    position: 'absolute',
    left: SPACE.s,
    top: SPACE.s,
    fontSize: TEXT.tiny,
    color: INK.link,
  },
  duration: {
    position: 'absolute',
    right: SPACE.s,
    bottom: SPACE.s,
    fontSize: TEXT.tiny,
    color: INK.secondary,
  },
  filmFoot: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
});
