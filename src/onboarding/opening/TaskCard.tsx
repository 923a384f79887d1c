import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import type { StoreProgressTask } from '../../session/navigationBus';
import { BalancedText } from '../../ui/BalancedText';
import { CARD, COLORS, INK, RADIUS, SHADE, SPACE, TEXT } from '../../ui/palette';
import type { HubTask } from './openingTasks';

interface TaskCardProps {
  task: HubTask;
  isOpening: boolean;
  onPress: () => unknown;
}

/** Drawn until the task is done. */
const ICONS: Partial<Record<StoreProgressTask, string>> = {
  goods: '▩',
  settlement: '¥',
  delivery: '↔',
};

/** A task of the hub, and the way to it. */
export function TaskCard({ task, isOpening, onPress }: TaskCardProps) {
  const { target, title, desc, isDone, statusText } = task;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${title}，${isDone ? '已完成' : '未完成'}，点击查看`}
      accessibilityState={{ busy: isOpening }}
      onPress={onPress}
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
    >
      <View style={[styles.icon, isDone && styles.doneIcon]}>
        <Text style={styles.iconText}>{isDone ? '✓' : (ICONS[target] ?? '☰')}</Text>
      </View>
      <View style={styles.texts}>
        <View style={styles.titleRow}>
          <Text style={styles.title}>{title}</Text>
          {target === 'goods' && !isDone && <Text style={styles.tag}>推荐先做</Text>}
        </View>
        <BalancedText style={[styles.desc, isDone && styles.doneDesc]}>{desc}</BalancedText>
      </View>
      {isOpening ? (
        <ActivityIndicator color={COLORS.primary} />
      ) : (
        <Text style={[styles.state, isDone && styles.doneState]}>
          {isDone ? '查看' : statusText || '去完善'} {'>'}
        </Text>
      )}
    </Pressable>
  );
}

const ICON = 36;

const styles = StyleSheet.create({
  card: { ...CARD, flexDirection: 'row', alignItems: 'center', gap: SPACE.m, padding: SPACE.l },
  pressed: { opacity: 0.7 },
  icon: {
    width: ICON,
    height: ICON,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: ICON / 2,
    backgroundColor: COLORS.primary,
  },
  doneIcon: { backgroundColor: SHADE.done },
  iconText: { color: SHADE.white, fontSize: TEXT.title, fontWeight: '700' },
  texts: { flex: 1, gap: SPACE.xs },
  titleRow: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: SPACE.s },
  title: { color: INK.text, fontSize: TEXT.body, fontWeight: '600' },
  tag: {
    paddingHorizontal: SPACE.s,
    paddingVertical: 2,
    borderRadius: RADIUS.small,
    backgroundColor: SHADE.wrongGround,
    color: SHADE.wrong,
    fontSize: TEXT.tiny,
    overflow: 'hidden',
  },
  desc: { color: INK.secondary, fontSize: TEXT.small, lineHeight: 18 },
  doneDesc: { color: SHADE.done },
  state: { color: INK.link, fontSize: TEXT.small, fontWeight: '600' },
  doneState: { color: INK.secondary, fontWeight: '400' },
});
