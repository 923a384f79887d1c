import { operationPanel } from '../../operationPanel';
import { PlatformDetailPage } from './PlatformDetailPage';
import { PlatformListPage } from './PlatformListPage';
import {
  createPlatformActivities,
  type PlatformActivities,
  type PlatformPage,
} from './platformActivities';

/** 平台活动: promotions that the platform runs, and that the shop may join. */
export const panel = operationPanel<PlatformActivities, PlatformPage>({
  create: createPlatformActivities,
  pages: { main: PlatformListPage, detail: PlatformDetailPage },
});
