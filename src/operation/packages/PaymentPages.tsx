import { BenefitPayOrderScreen } from '../../settlement/packages/BenefitPayOrderScreen';
import { BenefitPaySuccessScreen } from '../../settlement/packages/BenefitPaySuccessScreen';
import type { PageNamed } from '../../ui/pages';
import { TabPage } from '../../ui/TabPage';
import type { PanelPageProps } from '../operationPanel';
import type { Packages, PackagesPages } from './packages';

export function PayPage({
  page: { orderId, booked },
  panel,
}: PanelPageProps<Packages, PackagesPages, PageNamed<PackagesPages, 'benefitPayOrder'>>) {
  return (
    <TabPage title="支付订单" onBack={panel.back}>
      <BenefitPayOrderScreen
        orderId={orderId}
        booked={booked}
        onBack={panel.back}
        onPaySuccess={(amount, paidId) =>
          panel.replace({ name: 'benefitPaySuccess', amount, orderId: paidId })
        }
      />
    </TabPage>
  );
}

export function PaidPage({
  page: { amount, orderId },
  panel,
}: PanelPageProps<Packages, PackagesPages, PageNamed<PackagesPages, 'benefitPaySuccess'>>) {
  return (
    <TabPage title="支付订单" onBack={panel.back}>
      <BenefitPaySuccessScreen
        amount={amount}
        orderId={orderId}
        onViewOrders={() => panel.show({ name: 'main' }, { name: 'payRecord' })}
      />
    </TabPage>
  );
}
