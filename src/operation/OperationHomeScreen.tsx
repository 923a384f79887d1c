import { StyleSheet, View } from 'react-native';
import {
  consumePendingOperationPage,
  emitStoreProgressNav,
  prepareNavigateToMinePage,
} from '../session/navigationBus';
import { Button } from '../ui/Button';
import { ComingPage } from '../ui/ComingPage';
import { EmptyStateView } from '../ui/EmptyStateView';
import { SPACE } from '../ui/palette';
import { TabHomeView } from '../ui/TabHomeView';
import { usePendingPage } from '../ui/usePendingPage';

interface OperationHomeScreenProps {
  isTabActive: boolean;
  onSubPageChange: (open: boolean) => void;
  onOpenStoreOpeningProgress: () => void;
}

/** The operations tab. Its tools are still to come; those that lead elsewhere already do. */
export function OperationHomeScreen(props: OperationHomeScreenProps) {
  const { isTabActive, onSubPageChange, onOpenStoreOpeningProgress } = props;
  const [page, setPage] = usePendingPage('operation', consumePendingOperationPage);

  if (page) {
    return (
      <ComingPage
        title={page}
        onBack={() => setPage('')}
        isActive={isTabActive}
        onSubPageChange={onSubPageChange}
      />
    );
  }

  const openTableCodes = () => {
    prepareNavigateToMinePage('扫码点餐');
    emitStoreProgressNav('mine');
  };

  return (
    <TabHomeView title="店铺运营">
      <View style={styles.tools}>
        <Button look="outlined" label="开店进度" onPress={onOpenStoreOpeningProgress} />
        <Button look="outlined" label="扫码点餐" onPress={openTableCodes} />
      </View>
      <EmptyStateView title="更多经营工具即将开放" />
    </TabHomeView>
  );
}

const styles = StyleSheet.create({
  tools: { padding: SPACE.l, gap: SPACE.m },
});
