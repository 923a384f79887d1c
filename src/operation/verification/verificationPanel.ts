import { operationPanel } from '../operationPanel';
import { FoundOrderPage } from './FoundOrderPage';
import { FoundOrdersPage } from './FoundOrdersPage';
import { ScanPage } from './ScanPage';
import { SearchPage } from './SearchPage';
import { createVerification, type Verification, type VerificationPage } from './verification';

/** 订单核销: a customer comes for a meal, and the shop finds the order and hands it over. */
export const panel = operationPanel<Verification, VerificationPage>({
  create: createVerification,
  pages: { main: SearchPage, list: FoundOrdersPage, detail: FoundOrderPage, scan: ScanPage },
});
