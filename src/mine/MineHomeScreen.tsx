import { StyleSheet, View } from 'react-native';
import { consumePendingMineNav } from '../session/navigationBus';
import { Button } from '../ui/Button';
import { ComingPage } from '../ui/ComingPage';
import { showConfirm } from '../ui/dialogs';
import { EmptyStateView } from '../ui/EmptyStateView';
import { runOptionalCallback } from '../ui/handlers';
import { SPACE } from '../ui/palette';
import { TabHomeView } from '../ui/TabHomeView';
import { TabHome } from '../ui/TabPage';
import { usePendingPage } from '../ui/usePendingPage';

interface MineHomeScreenProps {
  onLogout: () => unknown;
}

/** The merchant's own tab. Its pages are still to come; logging out works. */
export function MineHomeScreen({ onLogout }: MineHomeScreenProps) {
  const [page, setPage] = usePendingPage('mine', consumePendingMineNav);

  const askToLogOut = () =>
    showConfirm('是否确定退出登录', '', () => runOptionalCallback(onLogout));

  return (
    <>
      <TabHome>
        <TabHomeView title="我的">
          <EmptyStateView title="店铺与账号设置即将开放" />
          <View style={styles.actions}>
            <Button look="outlined" label="退出登录" onPress={askToLogOut} />
          </View>
        </TabHomeView>
      </TabHome>
      {!!page && <ComingPage title={page} onBack={() => setPage('')} />}
    </>
  );
}

const styles = StyleSheet.create({
  actions: { padding: SPACE.l },
});
