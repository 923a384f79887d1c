import { useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { ensureWhenInUseLocationPermission } from '../../platform/permissions';
import type { WebPageHandle } from '../../platform/webPageProps';
import { MapPage } from '../../shop/map/MapPage';
import { type MapPageMessage, mapPageCall } from '../../shop/map/mapMessages';
import type { MapPoint } from '../../shop/map/mapPoint';
import { Button } from '../../ui/Button';
import { showTip } from '../../ui/dialogs';
import { PageFooter } from '../../ui/PageFooter';
import { INK, SHADE, SPACE, TEXT } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import { showToast } from '../../ui/toast';
import { createAreaDrawing, FEWEST_CORNERS } from './areaDrawing';
import type { DeliveryAreaPoint } from './deliveryAreas';
import { drawAreaHtml } from './drawAreaHtml';

interface DeliveryAreaDrawScreenProps {
  shop: MapPoint;
  initialArea: readonly DeliveryAreaPoint[];
  onSave: (area: DeliveryAreaPoint[]) => void;
  onBack: () => void;
}

/** 绘制配送范围: the merchant taps the corners of an area on the map. */
export function DeliveryAreaDrawScreen({
  shop,
  initialArea,
  onSave,
  onBack,
}: DeliveryAreaDrawScreenProps) {
  const [drawing] = useState(() => createAreaDrawing(initialArea));
  const [html] = useState(() => drawAreaHtml(shop));
  const { corners } = useStore(drawing.store);
  const isWhole = corners.length >= FEWEST_CORNERS;
  const { page, hear: hearPlace, goToPhone } = usePhonePlace();

  function hear(message: MapPageMessage) {
    drawing.hear(message);
    hearPlace(message);
  }

  function save() {
    onSave(drawing.area());
    onBack();
  }

  return (
    <TabPage title="绘制配送范围" onBack={onBack}>
      <View
        accessible
        accessibilityLabel="请点击地图开始绘制配送区域，拖拽红点可改变配送区域形状"
        style={styles.hints}
      >
        <Text style={styles.hint}>请点击地图开始绘制配送区域</Text>
        <Text style={styles.hint}>拖拽红点可改变配送区域</Text>
      </View>
      <MapPage
        ref={page}
        accessibilityLabel="配送范围地图"
        html={html}
        tell="setFencePoints"
        value={corners}
        onMessage={hear}
        canLocate
      />
      <PageFooter>
        <View style={styles.tools}>
          <Button
            look="soft"
            size="small"
            color={SHADE.wrong}
            label="删除"
            accessibilityLabel="删除全部配送范围顶点"
            onPress={drawing.clear}
            style={styles.tool}
          />
          <Button
            look="soft"
            size="small"
            label="撤销"
            accessibilityLabel="撤销上一步顶点"
            onPress={drawing.undo}
            style={styles.tool}
          />
          <Button
            look="soft"
            size="small"
            label="回中心"
            accessibilityLabel="地图回到自己当前位置"
            onPress={goToPhone}
            style={styles.tool}
          />
          <Button
            label="保存"
            accessibilityLabel={isWhole ? '保存配送范围' : '保存配送范围，至少需要三个顶点'}
            disabled={!isWhole}
            onPress={save}
            style={styles.save}
          />
        </View>
      </PageFooter>
    </TabPage>
  );
}

/** Where the phone is: looked for once the map is there, and whenever the merchant asks. */
function usePhonePlace() {
  const page = useRef<Pick<WebPageHandle, 'run'>>(null);
  const isAwaited = useRef(false);

  async function lookAround() {
    if (await ensureWhenInUseLocationPermission()) page.current?.run(mapPageCall('locateSelfOnce'));
    else showTip('提示', '请开启定位权限，以便地图定位到您的当前位置');
  }

  async function goToPhone() {
    if (!(await ensureWhenInUseLocationPermission())) {
      showTip('提示', '请开启定位权限后再试');
      return;
    }
    isAwaited.current = true;
    showToast('正在定位…');
    page.current?.run(mapPageCall('goToCenter'));
  }

  function hear({ type }: MapPageMessage) {
    if (type === 'ready') void lookAround();
    if (type === 'locate_error' && isAwaited.current) showToast('暂时无法定位，请拖动地图查找');
    if (type === 'locate_error' || type === 'user_location') isAwaited.current = false;
  }

  return { page, hear, goToPhone };
}

const styles = StyleSheet.create({
  hints: { alignItems: 'center', paddingVertical: SPACE.s, backgroundColor: SHADE.white },
  hint: { color: INK.text, fontSize: TEXT.small, lineHeight: 20 },
  tools: { flexDirection: 'row', gap: SPACE.s },
  /** As wide as its word, and its share of what is left. */
  tool: { flexGrow: 1 },
  save: { flexGrow: 2 },
});
