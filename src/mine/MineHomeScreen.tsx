import { StyleSheet, View } from 'react-native';
import { consumePendingMineNav } from '../session/navigationBus';
import { Button } from '../ui/Button';
import { ComingPage } from '../ui/ComingPage';
import { showConfirm } from '../ui/dialogs';
import { EmptyStateView } from '../ui/EmptyStateView';
import { runOptionalCallback } from '../ui/handlers';
import { SPACE } from '../ui/palette';
import { TabHomeView } from '../ui/TabHomeView';
import { usePendingPage } from '../ui/usePendingPage';

interface MineHomeScreenProps {
  isTabActive: boolean;
  onLogout: () => unknown;
  onSubPageChange: (open: boolean) => void;
}

/** The merchant's own tab. Its pages are still to come; logging out works. */
export function MineHomeScreen({ isTabActive, onLogout, onSubPageChange }: MineHomeScreenProps) {
  const [page, setPage] = usePendingPage('mine', consumePendingMineNav);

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

  const askToLogOut = () =>
    showConfirm('是否确定退出登录', '', () => runOptionalCallback(onLogout));

  return (
    <TabHomeView title="我的">
      <EmptyStateView title="店铺与账号设置即将开放" />
      <View style={styles.actions}>
        <Button look="outlined" label="退出登录" onPress={askToLogOut} />
      </View>
    </TabHomeView>
  );
}

const styles = StyleSheet.create({
  actions: { padding: SPACE.l },
});
