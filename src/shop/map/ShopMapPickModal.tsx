import { useEffect, useRef, useState } from 'react';
import { Keyboard, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from 'zustand';
import type { WebPageHandle } from '../../platform/webPageProps';
import { BalancedText } from '../../ui/BalancedText';
import { BarButton } from '../../ui/BarButton';
import { BlueBar } from '../../ui/BlueBar';
import { Button } from '../../ui/Button';
import { SearchField } from '../../ui/forms/SearchField';
import { SheetRow } from '../../ui/layers/SheetRow';
import { INK, SHADE, SPACE, TEXT } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import { MapPage } from './MapPage';
import type { MapPageMessage } from './mapMessages';
import { pickPointHtml } from './pickPointHtml';
import { createPointPicker, type PointPicker } from './pointPicker';
import {
  handleTencentJsMapSearchMessage,
  registerTencentJsMapSearchWebView,
} from './tencentJsMapSearch';

interface ShopMapPickModalProps {
  /** The point that the shop has, as "121.474,31.230", longitude first; empty when it has none. */
  lngLatText: string;
  /** Gets both as texts with three decimals. */
  onConfirm: (longitude: string, latitude: string) => void;
  onClose: () => void;
}

/** A page on which the merchant marks where the shop lies. It is open while drawn. */
export function ShopMapPickModal({ lngLatText, onConfirm, onClose }: ShopMapPickModalProps) {
  const [picker] = useState(() => createPointPicker(lngLatText));

  function confirm() {
    const point = picker.pick();
    if (!point) return;
    onConfirm(...point);
    onClose();
  }

  return (
    <TabPage hideNavigationBar onBack={onClose}>
      <BlueBar style={styles.bar}>
        <BarButton label="取消" onPress={onClose} />
        <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
          标注店铺位置
        </Text>
        <BarButton label="确定" onPress={confirm} />
      </BlueBar>
      <Search picker={picker} />
      <Hits picker={picker} />
      <PickMap picker={picker} />
      <Hint />
    </TabPage>
  );
}

function Search({ picker }: { picker: PointPicker }) {
  const query = useStore(picker.store, (state) => state.query);
  const isSearching = useStore(picker.store, (state) => state.isSearching);
  const search = () => {
    Keyboard.dismiss();
    return picker.search();
  };
  return (
    <View style={styles.search}>
      <View style={styles.field}>
        <SearchField
          label="地址、道路或地标"
          placeholder="搜索地址、道路或地标"
          autoFocus={false}
          value={query}
          onChangeText={picker.type}
          onSubmitEditing={search}
        />
      </View>
      <Button
        size="small"
        label="搜索"
        accessibilityLabel="搜索地图位置"
        busy={isSearching}
        onPress={search}
      />
    </View>
  );
}

function Hits({ picker }: { picker: PointPicker }) {
  const hits = useStore(picker.store, (state) => state.hits);
  const banner = useStore(picker.store, (state) => state.banner);
  return (
    <>
      {hits.length > 0 && (
        <ScrollView keyboardShouldPersistTaps="handled" style={styles.hits}>
          {hits.map((hit, index) => (
            <SheetRow
              // A finger on a place of the last search chooses none of the next.
              // biome-ignore lint/suspicious/noArrayIndexKey: places may share a name
              key={`${index} ${hit.label}`}
              label={hit.label}
              onPress={() => {
                Keyboard.dismiss();
                picker.choose(hit);
              }}
            />
          ))}
        </ScrollView>
      )}
      {!!banner && (
        <Text accessibilityLiveRegion="polite" style={styles.banner}>
          {banner}
        </Text>
      )}
    </>
  );
}

function PickMap({ picker }: { picker: PointPicker }) {
  const page = useRef<WebPageHandle>(null);
  const [html] = useState(() => pickPointHtml(picker.store.getState().centre));
  const centre = useStore(picker.store, (state) => state.centre);
  useEffect(
    () => registerTencentJsMapSearchWebView({ run: (script) => page.current?.run(script) }),
    [],
  );
  const hear = (message: MapPageMessage) => {
    picker.hear(message);
    handleTencentJsMapSearchMessage(message);
  };
  return (
    <MapPage
      ref={page}
      accessibilityLabel="地图"
      html={html}
      tell="setMapCenter"
      value={centre}
      onMessage={hear}
    />
  );
}

function Hint() {
  const { bottom } = useSafeAreaInsets();
  return (
    <BalancedText style={[styles.hint, { paddingBottom: SPACE.s + bottom }]}>
      可先搜索再微调：点击地图或拖动红色标记；经纬度将保留小数点后 3 位。
    </BalancedText>
  );
}

const styles = StyleSheet.create({
  bar: { paddingHorizontal: SPACE.s },
  title: { color: SHADE.white, fontSize: TEXT.title, fontWeight: '600' },
  search: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.s,
    paddingHorizontal: SPACE.m,
    paddingVertical: SPACE.xs,
    backgroundColor: SHADE.white,
  },
  field: { flex: 1 },
  hits: { flexGrow: 0, maxHeight: 140, backgroundColor: SHADE.white },
  banner: {
    paddingHorizontal: SPACE.l,
    paddingBottom: SPACE.m,
    backgroundColor: SHADE.white,
    color: SHADE.wrong,
    fontSize: TEXT.small,
  },
  hint: {
    paddingTop: SPACE.s,
    paddingHorizontal: SPACE.l,
    backgroundColor: SHADE.white,
    color: INK.secondary,
    fontSize: TEXT.small,
    textAlign: 'center',
  },
});
