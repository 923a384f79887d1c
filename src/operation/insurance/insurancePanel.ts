import { operationPanel } from '../operationPanel';
import { CertificatePage } from './CertificatePage';
import { InsurancePage } from './InsurancePage';
import { InsuredOrdersPage } from './InsuredOrdersPage';
import { createInsurance, type Insurance, type InsurancePages } from './insurance';

/** 商家保险: deliveries that are insured against coming late. */
export const panel = operationPanel<Insurance, InsurancePages>({
  create: createInsurance,
  pages: { main: InsurancePage, cert: CertificatePage, orderList: InsuredOrdersPage },
});
