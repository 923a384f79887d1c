import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { addSafeDeviceListener } from '../session/appEvents';
import {
  consumePendingOperationPage,
  EVT_STORE_PROGRESS_NAV,
  emitStoreProgressNav,
  parseStoreProgressNavPayload,
  prepareNavigateToMinePage,
} from '../session/navigationBus';
import { useAndroidHardwareBack } from '../ui/androidHardwareBack';
import { EmptyStateView } from '../ui/EmptyStateView';
import { PageHeader } from '../ui/PageHeader';
import { PrimaryButton } from '../ui/PrimaryButton';
import { SHADE, SPACE } from '../ui/palette';
import { SubPageView } from '../ui/SubPageView';

interface OperationHomeScreenProps {
  isTabActive: boolean;
  onSubPageChange: (open: boolean) => void;
  onOpenStoreOpeningProgress: () => void;
}

/** The operations tab. Its tools are still to come; those that lead elsewhere already do. */
export function OperationHomeScreen(props: OperationHomeScreenProps) {
  const { isTabActive, onSubPageChange, onOpenStoreOpeningProgress } = props;
  const { bottom } = useSafeAreaInsets();
  const [page, setPage] = useState('');
  const close = () => setPage('');

  useEffect(() => {
    const takePage = () => {
      const pending = consumePendingOperationPage();
      if (pending) setPage(pending.page);
    };
    takePage();
    const navigation = addSafeDeviceListener(EVT_STORE_PROGRESS_NAV, (payload) => {
      if (parseStoreProgressNavPayload(payload).tab === 'operation') takePage();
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

  const openTableCodes = () => {
    prepareNavigateToMinePage('扫码点餐');
    emitStoreProgressNav('mine');
  };

  return (
    <View style={[styles.screen, { paddingBottom: TAB_BAR_ROOM + bottom }]}>
      <PageHeader title="店铺运营" />
      <View style={styles.tools}>
        <PrimaryButton look="outlined" label="开店进度" onPress={onOpenStoreOpeningProgress} />
        <PrimaryButton look="outlined" label="扫码点餐" onPress={openTableCodes} />
      </View>
      <EmptyStateView title="更多经营工具即将开放" />
    </View>
  );
}

/** The shell's tab bar lies over the foot of the screen. */
const TAB_BAR_ROOM = 70;

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: SHADE.ground },
  tools: { padding: SPACE.l, gap: SPACE.m },
});
