import { useStore } from 'zustand';
import { useReturn } from '../../ui/Place';
import { TabPage } from '../../ui/TabPage';
import { operationPanel, type PanelPageProps } from '../operationPanel';
import { ActivityLayers } from './ActivityLayers';
import { CreatedActivities } from './CreatedActivities';
import { createMyActivities, type MyActivities } from './myActivities';
import { NewActivity } from './NewActivity';
import { PageSwitch } from './PageSwitch';

/** 我的活动: the shop's own promotions. */
export const panel = operationPanel({
  create: createMyActivities,
  pages: { main: MyActivitiesPage },
  enter: (activities, page) => {
    if (page === 'list') void activities.showNewest();
  },
  leave: (activities) => activities.leave(),
});

function MyActivitiesPage({ model: activities, panel: way }: PanelPageProps<MyActivities>) {
  const page = useStore(activities.store, (state) => state.page);
  const refreshList = () => {
    if (page === 'list') void activities.refresh();
  };
  useReturn(refreshList);

  return (
    <>
      <TabPage
        onBack={way.back}
        onUncovered={refreshList}
        centerElement={<PageSwitch page={page} activities={activities} />}
      >
        {page === 'create' ? (
          <NewActivity activities={activities} />
        ) : (
          <CreatedActivities activities={activities} />
        )}
      </TabPage>
      <ActivityLayers activities={activities} />
    </>
  );
}
