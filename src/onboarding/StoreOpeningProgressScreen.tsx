import { StyleSheet, View } from 'react-native';
import {
  type HubSource,
  navigateAfterStoreHubDismiss,
  navigateFromStoreProgress,
  prepareStandaloneGoodsManagement,
  prepareStandaloneSettleMaterials,
  prepareStandaloneSettlementManagement,
  prepareStandaloneShopDecoration,
  prepareStandaloneShopDelivery,
  type StoreProgressTask,
} from '../session/navigationBus';
import { Button } from '../ui/Button';
import { runOptionalCallback } from '../ui/handlers';
import { SPACE } from '../ui/palette';
import { SubPageView } from '../ui/SubPageView';

interface StoreOpeningProgressScreenProps {
  /** A new number is a new visit. */
  hubVisitKey: number;
  /** Where going back leads. */
  hubEntrySource?: HubSource;
  /** The applicant, when it is known. */
  progressMp?: string;
  onEnterHome: () => unknown;
}

const TASKS: { task: StoreProgressTask; title: string; prepare: () => void }[] = [
  { task: 'settleMaterials', title: '入驻资料', prepare: prepareStandaloneSettleMaterials },
  { task: 'storeDecoration', title: '店铺装修', prepare: prepareStandaloneShopDecoration },
  { task: 'goods', title: '商品管理', prepare: prepareStandaloneGoodsManagement },
  { task: 'settlement', title: '结算管理', prepare: prepareStandaloneSettlementManagement },
  { task: 'delivery', title: '配送管理', prepare: prepareStandaloneShopDelivery },
];

/** The way from an accepted application to an open shop. How far each task is, is still to come. */
export function StoreOpeningProgressScreen({
  hubEntrySource = 'main',
  onEnterHome,
}: StoreOpeningProgressScreenProps) {
  const goBack = () => {
    navigateAfterStoreHubDismiss(hubEntrySource);
    runOptionalCallback(onEnterHome);
  };

  return (
    <SubPageView title="开店进度" onBack={goBack}>
      <View style={styles.tasks}>
        {TASKS.map(({ task, title, prepare }) => (
          <Button
            key={task}
            look="outlined"
            label={title}
            onPress={() => {
              prepare();
              navigateFromStoreProgress(task);
              runOptionalCallback(onEnterHome);
            }}
          />
        ))}
      </View>
    </SubPageView>
  );
}

const styles = StyleSheet.create({
  tasks: { padding: SPACE.l, gap: SPACE.m },
});
