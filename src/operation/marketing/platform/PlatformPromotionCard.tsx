import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { PromotionItem } from '../../../api/promotions/platformPromotions';
import { ActivityDetailLine } from '../../../promotions/kit/ActivityDetailLine';
import { PromotionCardHead } from '../../../promotions/kit/PromotionCardHead';
import { CARD, SHADE, SPACE } from '../../../ui/palette';
import { platformPromotionLines, platformStatusColor } from './platformPromotionText';

interface PlatformPromotionCardProps {
  promotion: PromotionItem;
  /** What can be done with it. */
  buttons?: ReactNode;
}

export function PlatformPromotionCard({ promotion, buttons }: PlatformPromotionCardProps) {
  const { promotion_name, status_text = '' } = promotion;
  return (
    <View style={styles.card}>
      <PromotionCardHead
        name={promotion_name || '-'}
        status={status_text}
        statusColor={platformStatusColor(promotion)}
      />
      {platformPromotionLines(promotion).map(([label, value]) => (
        <ActivityDetailLine key={label} muted={`${label}：`} val={value} />
      ))}
      {buttons && <View style={styles.buttons}>{buttons}</View>}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { ...CARD, padding: SPACE.l, gap: SPACE.xs },
  buttons: {
    flexDirection: 'row',
    justifyContent: 'flex-end',
    gap: SPACE.s,
    marginTop: SPACE.xs,
    marginBottom: -SPACE.s,
    paddingTop: SPACE.xs,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: SHADE.line,
  },
});
