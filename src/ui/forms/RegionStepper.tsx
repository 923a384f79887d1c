import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { type DistrictTreeNode, getDistrictTree } from '../../api/regions/regions';
import { Button } from '../Button';
import { EmptyStateView } from '../EmptyStateView';
import { BottomSheet } from '../layers/BottomSheet';
import { SheetRow } from '../layers/SheetRow';
import { thenHold } from '../layers/tappedPlace';
import { INK, SPACE, TEXT } from '../palette';
import { TextLink } from '../TextLink';

interface RegionStepperProps {
  /** Hears every step: the province, then the city with it, then all three. */
  onStep: (path: readonly DistrictTreeNode[]) => void;
  onClose: () => void;
}

const TITLES = ['请选择省', '请选择市', '请选择区'];

/** Asks for a province, its city and its district, one after another. A few cities, as 东莞, have no districts. */
export function RegionStepper({ onStep, onClose }: RegionStepperProps) {
  const { height } = useWindowDimensions();
  const { provinces, failure, load } = useProvinces();
  const [path, setPath] = useState<readonly DistrictTreeNode[]>([]);
  const regions = path.length === 0 ? provinces : (path.at(-1)?.children ?? []);

  function choose(region: DistrictTreeNode) {
    const chosen = [...path, region];
    onStep(chosen);
    if (chosen.length === TITLES.length) onClose();
    else show(chosen);
  }

  /** Its regions come to stand where the last ones stood. */
  const show = thenHold(setPath);

  return (
    <BottomSheet
      title={TITLES[path.length] ?? ''}
      onClose={onClose}
      onBackKey={path.length > 0 ? () => setPath(path.slice(0, -1)) : undefined}
      style={{ height: height * 0.6 }}
    >
      {path.length > 0 && (
        <View style={styles.path}>
          {path.map(({ label }, level) => (
            <TextLink
              // biome-ignore lint/suspicious/noArrayIndexKey: a level stays where it is
              key={level}
              label={`${label} ‹`}
              accessibilityLabel={`重选${label}`}
              onPress={() => show(path.slice(0, level))}
            />
          ))}
        </View>
      )}
      {failure ? (
        <View style={styles.nothing}>
          <Text accessibilityLiveRegion="polite" style={styles.text}>
            {failure}
          </Text>
          <Button
            look="outlined"
            size="small"
            label="重新加载"
            accessibilityLabel="重新加载地区列表"
            onPress={load}
          />
        </View>
      ) : !regions ? (
        <EmptyStateView loading accessibilityLabel="地区列表加载中" />
      ) : regions.length === 0 ? (
        <View style={styles.nothing}>
          <Text accessibilityLiveRegion="polite" style={styles.text}>
            {path.length > 1 ? '该市下无区县数据' : '该省下无下级地区数据，请换省或联系客服'}
          </Text>
          {path.length > 1 && (
            <Button look="outlined" size="small" label="完成" onPress={onClose} />
          )}
        </View>
      ) : (
        <ScrollView key={path.length}>
          {regions.map((region, index) => (
            <SheetRow
              // biome-ignore lint/suspicious/noArrayIndexKey: regions may lack an id, and none moves
              key={index}
              label={region.label || '—'}
              onPress={() => choose(region)}
            />
          ))}
        </ScrollView>
      )}
    </BottomSheet>
  );
}

/** The provinces, once they are there. */
function useProvinces() {
  const [state, setState] = useState<{ provinces?: DistrictTreeNode[]; failure?: string }>({});

  async function load() {
    setState({});
    const { data = [], message } = await getDistrictTree();
    setState(
      data.length > 0
        ? { provinces: data }
        : { failure: message?.trim() || '地址树加载失败，请检查网络后重试' },
    );
  }

  // biome-ignore lint/correctness/useExhaustiveDependencies: loaded once for each opening
  useEffect(() => void load(), []);
  return { ...state, load };
}

const styles = StyleSheet.create({
  path: { flexDirection: 'row', flexWrap: 'wrap', gap: SPACE.l, paddingHorizontal: SPACE.l },
  nothing: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: SPACE.m },
  text: { paddingHorizontal: SPACE.xl, color: INK.secondary, fontSize: TEXT.body },
});
