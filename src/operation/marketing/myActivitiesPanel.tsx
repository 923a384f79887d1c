import { useStore } from 'zustand';
import { useReturn } from '../../ui/Place';
import { TabPage } from '../../ui/TabPage';
import { operationPanel, type PanelPageProps } from '../operationPanel';
import {
  ActivityDetailPage,
  CouponForm,
  CouponIntro,
  GroupForm,
  GroupIntro,
  ReduceForm,
  ReduceIntro,
  TimeForm,
  TimeIntro,
} from './ActivityPages';
import { CreatedActivities } from './CreatedActivities';
import { type ActivityPage, createMyActivities, type MyActivities } from './myActivities';
import { NewActivity } from './NewActivity';
import { PageSwitch } from './PageSwitch';

/** 我的活动: the shop's own promotions. */
export const panel = operationPanel<MyActivities, ActivityPage>({
  create: createMyActivities,
  pages: {
    main: MyActivitiesPage,
    reduceIntro: ReduceIntro,
    reduceForm: ReduceForm,
    couponIntro: CouponIntro,
    couponForm: CouponForm,
    groupIntro: GroupIntro,
    groupForm: GroupForm,
    timeIntro: TimeIntro,
    timeForm: TimeForm,
    detail: ActivityDetailPage,
  },
  enter: (activities, page) => {
    if (page === 'list') void activities.showNewest();
  },
  leave: (activities) => activities.leave(),
});

function MyActivitiesPage({
  model: activities,
  panel: way,
}: PanelPageProps<MyActivities, ActivityPage>) {
  const page = useStore(activities.store, (state) => state.page);
  const reloadList = () => {
    if (page === 'list') void activities.reload();
  };
  useReturn(reloadList);

  return (
    <TabPage
      onBack={way.back}
      onUncovered={reloadList}
      centerElement={<PageSwitch page={page} activities={activities} />}
    >
      {page === 'create' ? (
        <NewActivity activities={activities} way={way} />
      ) : (
        <CreatedActivities
          activities={activities}
          onOpen={(item) => way.open({ name: 'detail', item })}
        />
      )}
    </TabPage>
  );
}
