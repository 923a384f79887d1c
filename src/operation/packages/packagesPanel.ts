import { operationPanel } from '../operationPanel';
import { BookingPage } from './BookingPage';
import { PackagePage } from './PackagePage';
import { PackagesPage } from './PackagesPage';
import { PaidPage, PayPage } from './PaymentPages';
import { PurchasePage } from './PurchasePage';
import { PurchasesPage } from './PurchasesPage';
import { createPackages, type Packages, type PackagesPages } from './packages';

/** 店铺推广: packages with which the platform promotes a shop, booked for some days and paid. */
export const panel = operationPanel<Packages, PackagesPages>({
  create: createPackages,
  pages: {
    main: PackagesPage,
    package: PackagePage,
    gearPay: BookingPage,
    benefitPayOrder: PayPage,
    benefitPaySuccess: PaidPage,
    payRecord: PurchasesPage,
    payRecordDetail: PurchasePage,
  },
  keepsPage: true,
});
