import { useEffect, useState } from 'react';
import { ActivityIndicator, Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import type { PickupScreenEntry } from '../../api/pickupScreen/pickupScreen';
import { useOrderNews } from '../../orders/useOrderNews';
import { safeAsyncHandler } from '../../ui/handlers';
import { imageSourceMap } from '../../ui/images';
import { RowList } from '../../ui/lists/RowList';
import { PageFooter } from '../../ui/PageFooter';
import { COLORS, RADIUS, SHADE, SPACE, TEXT, TOUCH } from '../../ui/palette';
import { SegmentRow } from '../../ui/SegmentRow';
import { TabPage } from '../../ui/TabPage';
import { operationAccount } from '../operationAccount';
import type { PanelPageProps } from '../operationPanel';
import { AddNumberDialog } from './AddNumberDialog';
import { ChangeNumberDialog } from './ChangeNumberDialog';
import { type ListedStatus, type PickupScreen, STATUS_TEXTS } from './pickupScreen';

export function PickupScreenPage({ model, panel }: PanelPageProps<PickupScreen>) {
  const status = useStore(model.store, (state) => state.status);
  const mayAdd = useStore(operationAccount, ({ manualOrder }) => manualOrder === '1');
  const [isAdding, setAdding] = useState(false);
  const [changed, setChanged] = useState<string>();
  const list = model.lists[status];
  const isLoading = useStore(list.store, (rows) => rows.loading !== undefined);

  useEffect(() => model.start(), [model]);
  useOrderNews(() => void model.reload());

  return (
    <TabPage title="取餐大屏" onBack={panel.back}>
      <View style={styles.head}>
        <View style={styles.tabs}>
          <SegmentRow
            segments={SEGMENTS}
            selected={String(status) as `${ListedStatus}`}
            onSelect={(key) => model.select(Number(key) as ListedStatus)}
            color={SHADE.wrong}
          />
        </View>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="刷新取餐大屏"
          onPress={safeAsyncHandler(list.loadFromTop)}
          disabled={isLoading}
          style={({ pressed }) => [styles.refresh, pressed && styles.pressed]}
        >
          {isLoading ? (
            <ActivityIndicator size="small" color={COLORS.primary} />
          ) : (
            <Image source={imageSourceMap.icon_refresh} style={styles.refreshIcon} />
          )}
        </Pressable>
      </View>
      <RowList
        key={status}
        name="取餐大屏订单列表"
        rows={list}
        columns={2}
        renderRow={(entry) => <NumberCell entry={entry} onChange={setChanged} />}
        empty={{
          loadingLabel: '取餐大屏订单列表加载中',
          title: '暂无数据',
          subtitle: '可点击右上角刷新，或等待新订单同步',
          imageSource: imageSourceMap.icon_jiajiagou_empty,
          accessibilityLabel: `取餐大屏${STATUS_TEXTS[status]}列表暂无订单。可点击刷新或等待新订单同步`,
        }}
        contentStyle={styles.grid}
      />
      {mayAdd && (
        <PageFooter>
          <Pressable
            accessibilityRole="button"
            accessibilityLabel="手动录入取餐号"
            onPress={() => setAdding(true)}
            style={({ pressed }) => [styles.add, pressed && styles.pressed]}
          >
            <Image source={imageSourceMap.icon_whiteAdd} style={styles.plus} />
            <Text style={styles.addText}>手动录单</Text>
          </Pressable>
        </PageFooter>
      )}
      {isAdding && <AddNumberDialog model={model} onClose={() => setAdding(false)} />}
      {changed !== undefined && (
        <ChangeNumberDialog model={model} code={changed} onClose={() => setChanged(undefined)} />
      )}
    </TabPage>
  );
}

const SEGMENTS = (['0', '1', '2'] as const).map((key) => {
  const title = STATUS_TEXTS[key];
  return { key, title, accessibilityLabel: `取餐大屏 ${title}` };
});

interface NumberCellProps {
  entry: PickupScreenEntry;
  onChange: (code: string) => void;
}

/** Only a number that was entered by hand can be changed. */
function NumberCell({ entry: { orderCode = '', type }, onChange }: NumberCellProps) {
  const isByHand = type === '1';
  return (
    <View style={styles.slot}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`取餐号 ${orderCode}${isByHand ? '，点击查看或编辑' : ''}`}
        accessibilityState={{ disabled: !isByHand }}
        disabled={!isByHand}
        onPress={() => onChange(orderCode)}
        style={({ pressed }) => [styles.cell, isByHand && styles.byHand, pressed && styles.pressed]}
      >
        <Text
          adjustsFontSizeToFit
          numberOfLines={1}
          style={[styles.number, isByHand && styles.numberByHand]}
        >
          {orderCode}
        </Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', backgroundColor: SHADE.white },
  tabs: { flex: 1 },
  refresh: { width: TOUCH, height: TOUCH, alignItems: 'center', justifyContent: 'center' },
  refreshIcon: { width: 20, height: 20 },
  pressed: { opacity: 0.7 },
  grid: { padding: SPACE.s },
  slot: { width: '50%', padding: SPACE.xs },
  cell: {
    height: 72,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: SPACE.s,
    borderRadius: RADIUS.small,
    borderWidth: 1,
    borderColor: 'transparent',
    backgroundColor: '#E9EBEF',
  },
  byHand: { borderColor: SHADE.wrong, backgroundColor: SHADE.white },
  number: { fontSize: 28, fontWeight: '700', color: '#6B7280' },
  numberByHand: { color: SHADE.wrong },
  add: {
    height: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACE.s,
    borderRadius: 24,
    backgroundColor: SHADE.wrong,
  },
  plus: { width: 18, height: 18 },
  addText: { fontSize: TEXT.title, fontWeight: '700', color: SHADE.white },
});
