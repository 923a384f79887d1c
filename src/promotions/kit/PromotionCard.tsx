import { Pressable, StyleSheet, View } from 'react-native';
import type { ShopActivityItem } from '../../api/promotions/shopPromotions';
import { CARD, SPACE } from '../../ui/palette';
import { ActivityDetailLine } from './ActivityDetailLine';
import { timeCell } from './activityTimes';
import { PromotionCardHead } from './PromotionCardHead';
import { shopActivityPromotionTypeLabelForList } from './promotionTypes';

interface PromotionCardProps {
  promotion: ShopActivityItem;
  title: string;
  status: string;
  statusColor?: string;
  accessibilityLabel: string;
  disabled?: boolean;
  onPress: () => void;
}

/** A promotion or a draft in a list. */
export function PromotionCard({
  promotion,
  title,
  status,
  statusColor,
  accessibilityLabel,
  disabled,
  onPress,
}: PromotionCardProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      accessibilityState={{ disabled }}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
    >
      <View aria-hidden style={styles.facts}>
        <PromotionCardHead name={title} status={status} statusColor={statusColor} />
        {promotionLines(promotion).map(([label, value]) => (
          <ActivityDetailLine key={label} muted={`${label}：`} val={value} />
        ))}
      </View>
    </Pressable>
  );
}

/** What every promotion is, and when it counts. */
export function promotionLines(promotion: ShopActivityItem): [label: string, value: string][] {
  const { promotion_type, promotion_begin_time, promotion_end_time, created_at } = promotion;
  return [
    ['活动类型', shopActivityPromotionTypeLabelForList(promotion_type)],
    ['开始时间', timeCell(promotion_begin_time)],
    ['结束时间', timeCell(promotion_end_time)],
    ['创建时间', timeCell(created_at)],
  ];
}

const styles = StyleSheet.create({
  card: { ...CARD, padding: SPACE.l },
  facts: { gap: SPACE.xs },
  pressed: { opacity: 0.7 },
});
