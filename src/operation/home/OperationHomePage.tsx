import { ScrollView, StyleSheet } from 'react-native';
import { useStore } from 'zustand';
import { account } from '../../shop/account';
import { TapPause } from '../../ui/layers/TapPause';
import { LoadRetry } from '../../ui/lists/ListFooter';
import { PullToRefresh } from '../../ui/lists/PullToRefresh';
import { usePull } from '../../ui/lists/usePull';
import { SPACE } from '../../ui/palette';
import { TabHomeView } from '../../ui/TabHomeView';
import { operationAccount } from '../operationAccount';
import type { OperationTab } from '../operationTab';
import { AdCarousel } from './AdCarousel';
import { operationToolsOf } from './operationTools';
import { ToolGrid } from './ToolGrid';
import { WeekStrip } from './WeekStrip';

/** The home page of the operations tab: banners, the last seven days, and the tools. */
export function OperationHomePage({ tab }: { tab: OperationTab }) {
  const pull = usePull(() => tab.reload());
  const { banners, isPromotionHidden, days, daysFailure } = useStore(tab.home.store);
  // Which tools there are, the account tells.
  const accountFailure = useStore(account.store, (record) => record.failure);
  const failure = daysFailure ?? accountFailure;
  const isToldAbove = daysFailure && days.length === 0;
  const tools = operationToolsOf(useStore(operationAccount), isPromotionHidden);

  return (
    <TabHomeView title="店铺运营">
      <ScrollView
        refreshControl={<PullToRefresh {...pull} />}
        contentContainerStyle={styles.content}
      >
        {banners.length > 0 && <AdCarousel banners={banners} />}
        <WeekStrip tab={tab} />
        <ToolGrid tools={tools} onOpen={tab.openPanel} />
      </ScrollView>
      {failure && !isToldAbove && <LoadRetry failure={failure} onRetry={tab.reload} />}
      <TapPause after={[banners.length > 0, ...tools.map(({ name }) => name)].join()} />
    </TabHomeView>
  );
}

const styles = StyleSheet.create({
  content: { paddingVertical: SPACE.m, gap: SPACE.m },
});
