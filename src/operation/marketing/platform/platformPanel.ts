import { operationPanel } from '../../operationPanel';
import { PlatformDetailPage } from './PlatformDetailPage';
import { PlatformListPage } from './PlatformListPage';
import { createPlatformActivities } from './platformActivities';

/** 平台活动: promotions that the platform runs, and that the shop may join. */
export const panel = operationPanel({
  create: createPlatformActivities,
  pages: { main: PlatformListPage, detail: PlatformDetailPage },
});
