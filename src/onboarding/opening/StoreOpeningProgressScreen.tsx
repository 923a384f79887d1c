import { useEffect, useState } from 'react';
import {
  Image,
  Pressable,
  ScrollView,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
} from 'react-native';
import { useStore } from 'zustand';
import { openMessageCenter } from '../../messaging/center/messageCenter';
import { useUnreadMessages } from '../../messaging/useUnreadMessages';
import type { HubSource } from '../../session/navigationBus';
import { BalancedText } from '../../ui/BalancedText';
import { Button } from '../../ui/Button';
import { CountBadge } from '../../ui/CountBadge';
import { imageSourceMap } from '../../ui/images';
import { Loaded } from '../../ui/Loaded';
import { PageFooter } from '../../ui/PageFooter';
import { useReturn } from '../../ui/Place';
import { CARD, COLORS, INK, RADIUS, SHADE, SPACE, TEXT, TOUCH } from '../../ui/palette';
import { SubPageView } from '../../ui/SubPageView';
import { TextLink } from '../../ui/TextLink';
import { createOpeningHub, type LeaveHub } from './openingHub';
import { figuresOf, isKnown, nextLabelOf, type OpeningProgress, tasksOf } from './openingTasks';
import { StoreProgressRing } from './StoreProgressRing';
import { TaskCard } from './TaskCard';

interface StoreOpeningProgressScreenProps {
  /** Where going back leads. */
  hubEntrySource?: HubSource;
  /** The applicant, when it is known. */
  progressMp?: string;
  onEnterHome: LeaveHub;
}

/** 开店进度: what is left to do until a new shop can trade, and the way to each of it. */
export function StoreOpeningProgressScreen({
  hubEntrySource = 'main',
  progressMp,
  onEnterHome,
}: StoreOpeningProgressScreenProps) {
  const [hub] = useState(() =>
    createOpeningHub({ progressMp, source: hubEntrySource, onLeave: onEnterHome }),
  );
  const { opening } = useStore(hub.store);
  useEffect(() => hub.start(), [hub]);
  useReturn(hub.load);

  return (
    <SubPageView title="开店进度" onBack={hub.goBack} rightButton={<Bell />}>
      <Loaded from={hub.progress}>
        {(progress) => {
          const tasks = tasksOf(progress);
          const next = isKnown(progress) ? tasks.find(({ isDone }) => !isDone) : undefined;
          return (
            <>
              <ScrollView contentContainerStyle={styles.page}>
                {isKnown(progress) && <Progress progress={progress} />}
                <Text accessibilityRole="header" style={styles.heading}>
                  任务清单
                </Text>
                {tasks.map((task) => (
                  <TaskCard
                    key={task.target}
                    task={task}
                    isOpening={task.target === opening}
                    onPress={() => hub.openTask(task.target)}
                  />
                ))}
                <View style={styles.cheer}>
                  <Image source={imageSourceMap.hub_cheer} style={styles.cheerIcon} />
                  <View style={styles.cheerTexts}>
                    <Text style={styles.cheerTitle}>一鼓作气，今天就能开业！</Text>
                    <BalancedText style={styles.cheerText}>
                      上架一个招牌商品 + 完成进件 + 配好配送员，半小时即可迎来第一单。
                    </BalancedText>
                  </View>
                </View>
              </ScrollView>
              <PageFooter>
                <Button
                  label={nextLabelOf(next)}
                  busy={opening !== undefined}
                  onPress={() => (next ? hub.openTask(next.target) : hub.enterHome())}
                />
                <View style={styles.later}>
                  <TextLink label="稍后再来，先去首页" onPress={hub.dismiss} />
                </View>
              </PageFooter>
            </>
          );
        }}
      </Loaded>
    </SubPageView>
  );
}

/** The ring, and beside it in words how much is left. */
function Progress({ progress }: { progress: OpeningProgress }) {
  const { width } = useWindowDimensions();
  const { percent, left } = figuresOf(progress);
  const shopName = progress.service?.shop_name?.trim();
  return (
    <View style={styles.hero}>
      {!!shopName && <Text style={styles.shop}>{shopName}</Text>}
      <StoreProgressRing diameter={width * 0.42} percent={percent}>
        <Text style={styles.ringText}>整体完成</Text>
        <Text style={styles.percent}>{percent}%</Text>
        <Text style={styles.ringText}>还差 {left} 项</Text>
      </StoreProgressRing>
      {left > 0 && <Text style={styles.left}>再完善 {left} 项就能正式开张！</Text>}
    </View>
  );
}

function Bell() {
  const unread = useUnreadMessages();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel="消息"
      accessibilityValue={unread > 0 ? { text: `${unread} 条未读` } : undefined}
      onPress={() => openMessageCenter()}
      style={styles.bell}
    >
      <Image source={imageSourceMap.hub_bell} style={styles.bellIcon} />
      <View style={styles.badge}>
        <CountBadge count={unread} />
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  page: { padding: SPACE.m, gap: SPACE.m },
  hero: { ...CARD, alignItems: 'center', gap: SPACE.m, padding: SPACE.l },
  shop: { color: INK.text, fontSize: TEXT.title, fontWeight: '700', textAlign: 'center' },
  ringText: { color: INK.secondary, fontSize: TEXT.small },
  percent: { color: COLORS.primary, fontSize: 32, fontWeight: '700' },
  left: { color: INK.text, fontSize: TEXT.body },
  heading: { marginTop: SPACE.xs, color: INK.text, fontSize: TEXT.body, fontWeight: '600' },
  cheer: {
    flexDirection: 'row',
    gap: SPACE.m,
    padding: SPACE.l,
    borderRadius: RADIUS.card,
    backgroundColor: SHADE.chosen,
  },
  cheerIcon: { width: 24, height: 24 },
  cheerTexts: { flex: 1, gap: SPACE.xs },
  cheerTitle: { color: INK.link, fontSize: TEXT.body, fontWeight: '700' },
  cheerText: { color: INK.secondary, fontSize: TEXT.small, lineHeight: 20 },
  later: { alignItems: 'center', marginBottom: -SPACE.s },
  bell: { width: TOUCH, height: TOUCH, alignItems: 'center', justifyContent: 'center' },
  bellIcon: { width: 22, height: 22 },
  badge: { position: 'absolute', top: 2, right: 0 },
});
