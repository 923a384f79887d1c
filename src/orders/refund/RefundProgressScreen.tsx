import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { createLoad } from '../../records/load';
import { showTip } from '../../ui/dialogs';
import { EmptyStateView } from '../../ui/EmptyStateView';
import { PageScroll } from '../../ui/PageScroll';
import { CARD, COLORS, INK, SPACE, TEXT } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import type { OrderItem } from '../orderItem';
import { loadRefundProgress, type RefundProgressRow } from './refundProgress';

interface RefundProgressScreenProps {
  order: OrderItem;
  onClose: () => void;
}

/** The history of an order's refund, the latest step first. */
export function RefundProgressScreen({ order, onClose }: RefundProgressScreenProps) {
  const [progress] = useState(() =>
    createLoad(loadRefundProgress, {
      onFailure: () => showTip('提示', '退款进度加载失败，请重试'),
    }),
  );
  useEffect(() => {
    void progress.load(order);
    return progress.clear;
  }, [progress, order]);
  const { data, failure } = useStore(progress.store);
  const rows = failure ? NOT_LOADED : data;
  return (
    <TabPage title="退款进度" onBack={onClose}>
      {rows && rows.length > 0 ? (
        <PageScroll>
          <View style={styles.column}>
            {rows.map((row, index) => (
              <ProgressStep
                // biome-ignore lint/suspicious/noArrayIndexKey: the steps have no id and never move
                key={index}
                row={row}
                isFirst={index === 0}
                isLast={index === rows.length - 1}
              />
            ))}
          </View>
        </PageScroll>
      ) : (
        <EmptyStateView loading={!rows} title="暂无进度" />
      )}
    </TabPage>
  );
}

const NOT_LOADED: RefundProgressRow[] = [{ title: '加载失败' }, { title: '请返回重试' }];

interface ProgressStepProps {
  row: RefundProgressRow;
  isFirst: boolean;
  isLast: boolean;
}

function ProgressStep({ row, isFirst, isLast }: ProgressStepProps) {
  const { title, time, goodsInfo, reason } = row;
  const spoken = [time, title, goodsInfo, reason].filter(Boolean).join('。');
  return (
    <View accessible accessibilityLabel={spoken || '退款进度节点'} style={styles.step}>
      <View style={styles.track}>
        <View style={[styles.dot, isFirst && styles.newestDot]} />
        {!isLast && <View style={styles.line} />}
      </View>
      <View style={[styles.texts, !isLast && styles.distance]}>
        {time && <Text style={styles.time}>{time}</Text>}
        <Text style={[styles.title, (isFirst || !time) && styles.newestTitle]}>{title}</Text>
        {goodsInfo && <Text style={styles.detail}>{goodsInfo}</Text>}
        {reason && <Text style={styles.detail}>{reason}</Text>}
      </View>
    </View>
  );
}

const DOT = 8;
const FIRST_LINE = 20;

const styles = StyleSheet.create({
  column: { ...CARD, padding: SPACE.l },
  step: { flexDirection: 'row' },
  track: { width: 16, paddingTop: (FIRST_LINE - DOT) / 2 },
  dot: { width: DOT, height: DOT, borderRadius: DOT / 2, backgroundColor: '#C5C5C5' },
  newestDot: { backgroundColor: COLORS.primary },
  line: {
    flex: 1,
    width: 1,
    marginLeft: DOT / 2 - 0.5,
    marginBottom: -(FIRST_LINE - DOT) / 2,
    backgroundColor: '#D8D8D8',
  },
  texts: { flex: 1, gap: SPACE.xs },
  distance: { paddingBottom: SPACE.xl },
  time: { color: INK.secondary, fontSize: TEXT.small, lineHeight: FIRST_LINE },
  title: { color: '#4A4A4A', fontSize: TEXT.body, lineHeight: FIRST_LINE, fontWeight: '700' },
  newestTitle: { color: COLORS.primary },
  detail: { color: INK.secondary, fontSize: TEXT.small, lineHeight: FIRST_LINE },
});
