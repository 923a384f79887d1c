import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { addSafeDeviceListener } from '../session/appEvents';
import {
  consumePendingMineNav,
  EVT_STORE_PROGRESS_NAV,
  parseStoreProgressNavPayload,
} from '../session/navigationBus';
import { useAndroidHardwareBack } from '../ui/androidHardwareBack';
import { showConfirm } from '../ui/dialogs';
import { EmptyStateView } from '../ui/EmptyStateView';
import { runOptionalCallback } from '../ui/handlers';
import { PageHeader } from '../ui/PageHeader';
import { PrimaryButton } from '../ui/PrimaryButton';
import { SHADE, SPACE } from '../ui/palette';
import { SubPageView } from '../ui/SubPageView';

interface MineHomeScreenProps {
  isTabActive: boolean;
  onLogout: () => unknown;
  onSubPageChange: (open: boolean) => void;
}

/** The merchant's own tab. Its pages are still to come; logging out works. */
export function MineHomeScreen({ isTabActive, onLogout, onSubPageChange }: MineHomeScreenProps) {
  const { bottom } = useSafeAreaInsets();
  const [page, setPage] = useState('');
  const close = () => setPage('');

  useEffect(() => {
    const takePage = () => {
      const pending = consumePendingMineNav();
      if (pending) setPage(pending.page);
    };
    takePage();
    const navigation = addSafeDeviceListener(EVT_STORE_PROGRESS_NAV, (payload) => {
      if (parseStoreProgressNavPayload(payload).tab === 'mine') takePage();
    });
    return () => navigation.remove();
  }, []);

  useEffect(() => {
    onSubPageChange(page !== '');
    return () => onSubPageChange(false);
  }, [page, onSubPageChange]);

  useAndroidHardwareBack(isTabActive && page !== '', () => {
    close();
    return true;
  });

  if (page) {
    return (
      <SubPageView title={page} onBack={close}>
        <EmptyStateView title={`${page}即将开放`} />
      </SubPageView>
    );
  }

  const askToLogOut = () =>
    showConfirm('是否确定退出登录', '', () => runOptionalCallback(onLogout));

  return (
    <View style={[styles.screen, { paddingBottom: TAB_BAR_ROOM + bottom }]}>
      <PageHeader title="我的" />
      <EmptyStateView title="店铺与账号设置即将开放" />
      <View style={styles.actions}>
        <PrimaryButton look="outlined" label="退出登录" onPress={askToLogOut} />
      </View>
    </View>
  );
}

/** The shell's tab bar lies over the foot of the screen. */
const TAB_BAR_ROOM = 70;

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: SHADE.ground },
  actions: { padding: SPACE.l },
});
