import { useStore } from 'zustand';
import { BenefitPayOrderScreen } from '../../settlement/packages/BenefitPayOrderScreen';
import { BenefitPaySuccessScreen } from '../../settlement/packages/BenefitPaySuccessScreen';
import { TabPage } from '../../ui/TabPage';
import type { PanelPageProps } from '../operationPanel';
import type { Packages } from './packages';

export function PayPage({ model, panel }: PanelPageProps<Packages>) {
  const { orderId } = useStore(model.store);
  return (
    <TabPage title="支付订单" onBack={panel.back}>
      <BenefitPayOrderScreen
        orderId={orderId}
        onBack={panel.back}
        onPaySuccess={(amount, paidId) => {
          model.setPaid(amount, paidId);
          panel.replace('benefitPaySuccess');
        }}
      />
    </TabPage>
  );
}

export function PaidPage({ model, panel }: PanelPageProps<Packages>) {
  const { paid } = useStore(model.store);
  return (
    <TabPage title="支付订单" onBack={panel.back}>
      <BenefitPaySuccessScreen {...paid} onViewOrders={() => panel.open('payRecord')} />
    </TabPage>
  );
}
