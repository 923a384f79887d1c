import { operationPanel } from '../operationPanel';
import { PickupScreenPage } from './PickupScreenPage';
import { createPickupScreen } from './pickupScreen';

/** 取餐大屏: the numbers on the screen that tells customers when their meal is ready. */
export const panel = operationPanel({
  create: createPickupScreen,
  pages: { main: PickupScreenPage },
});
