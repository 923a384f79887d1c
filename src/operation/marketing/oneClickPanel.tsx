import { OperationOneClickPromotionScreen } from '../../promotions/oneClick/OperationOneClickPromotionScreen';
import {
  createOneClickPromotion,
  type OneClickPromotion,
} from '../../promotions/oneClick/oneClickPromotion';
import { TabPage } from '../../ui/TabPage';
import { operationPanel, type PanelPageProps } from '../operationPanel';

/** 一键推广: posters of the shop, its promotions and its dishes. */
export const panel = operationPanel({
  create: createOneClickPromotion,
  pages: { main: OneClickPage },
});

function OneClickPage({ model, panel: way }: PanelPageProps<OneClickPromotion>) {
  return (
    <TabPage title="一键推广" onBack={way.back}>
      <OperationOneClickPromotionScreen promotion={model} />
    </TabPage>
  );
}
