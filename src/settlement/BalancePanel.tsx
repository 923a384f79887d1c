import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { MerchantSettleDetail } from '../api/settlement/settleLine';
import { gradient } from '../ui/gradient';
import { HelpMark } from '../ui/HelpMark';
import { INK, RADIUS, SHADE, SPACE, TEXT } from '../ui/palette';
import { isBlank } from '../util/text';

/** White words on the blue ground: where it is light, their shadow keeps them legible. */
export const ON_BALANCE = {
  color: SHADE.white,
  textShadowColor: 'rgba(0, 36, 110, 0.75)',
  textShadowOffset: { width: 0, height: 0 },
  textShadowRadius: 3,
} as const;

/** The blue ground on which an income stands, white on it. */
export function BalancePanel({ children }: { children: ReactNode }) {
  return <View style={styles.panel}>{children}</View>;
}

/** Whether money was paid out yet, as "已结算". */
export function StatusBadge({ text }: { text?: string }) {
  return isBlank(text) ? null : <Text style={styles.badge}>{text}</Text>;
}

interface BreakdownGridProps {
  lines: readonly MerchantSettleDetail[];
  /** Marks the lines that the service explains. */
  hasTips?: boolean;
  /** Stands where a line has no amount. */
  blank?: string;
}

/** What an income is made up of, two lines side by side. */
export function BreakdownGrid({ lines, hasTips = false, blank = '' }: BreakdownGridProps) {
  return (
    <View style={styles.grid}>
      {lines.map(({ title, value, haveTip, tipContent, statusDes }, index) => {
        const isRight = index % 2 === 1;
        return (
          <View key={`${title} ${value}`} style={[styles.cell, isRight && styles.right]}>
            <View style={styles.title}>
              <Text numberOfLines={2} style={styles.label}>
                {title}
              </Text>
              {hasTips && haveTip === '1' && !isBlank(tipContent) && (
                <HelpMark
                  title="帮助说明"
                  label={`${title}说明`}
                  text={tipContent ?? ''}
                  tintColor={SHADE.white}
                />
              )}
              <StatusBadge text={statusDes} />
            </View>
            <Text style={[styles.value, isRight && styles.rightText]}>
              {isBlank(value) ? blank : withUnits(value)}
            </Text>
          </View>
        );
      })}
    </View>
  );
}

/** "¥5,760.60 140笔" may take two lines, of which none begins with "笔". */
function withUnits(value = ''): string {
  return value.replaceAll('笔', '\u2060笔');
}

const styles = StyleSheet.create({
  panel: {
    padding: SPACE.l,
    gap: SPACE.m,
    backgroundColor: '#4A8CFF',
    ...gradient('to right, #2B7CFF 0%, #4A8CFF 38%, #8BB3FF 100%'),
  },
  badge: {
    paddingHorizontal: 6,
    paddingVertical: 2,
    borderRadius: RADIUS.small,
    overflow: 'hidden',
    backgroundColor: SHADE.white,
    color: INK.link,
    fontSize: TEXT.tiny,
  },
  grid: { flexDirection: 'row', flexWrap: 'wrap', rowGap: SPACE.m },
  // Where a title takes two lines, the amounts still stand in line.
  cell: { width: '50%', justifyContent: 'space-between', gap: SPACE.xs },
  right: { alignItems: 'flex-end' },
  title: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: SPACE.xs },
  label: { ...ON_BALANCE, flexShrink: 1, fontSize: TEXT.small, fontWeight: '700' },
  value: {
    ...ON_BALANCE,
    fontSize: TEXT.title,
    fontWeight: '700',
    fontVariant: ['tabular-nums'],
  },
  rightText: { textAlign: 'right' },
});
