import type { MakePanel } from './operationPanel';

export type LoadPanel = () => Promise<{ panel: MakePanel }>;

/**
 * The tools of the operations tab that open a panel, each loaded when it is first opened. How to add
 * one, in a folder of its own, with a line here:
 *
 *   商家保险: () => import('./insurance/insurancePanel'),
 *
 *   export const panel = operationPanel<Insurance, InsurancePages>({
 *     create: createInsurance, // makes its model, which outlives the view
 *     pages: { main: InsurancePage, orderList: InsuredOrdersPage },
 *   });
 *
 *   function InsurancePage({ model, panel }: PanelPageProps<Insurance, InsurancePages>) {
 *     const list = <BarButton label="投保明细" onPress={() => panel.open({ name: 'orderList' })} />;
 *     return <TabPage title="准时达" rightButton={list} onBack={panel.back}>…</TabPage>;
 *   }
 *
 * A page that is about something, as a row of the first, is named with it and gets it as `page`:
 *
 *   type InsurancePages = { name: 'main' } | { name: 'order'; order: InsuredOrder };
 *   panel.open({ name: 'order', order });
 *
 *   type OrderPageProps = PanelPageProps<
 *     Insurance, InsurancePages, PageNamed<InsurancePages, 'order'>
 *   >;
 *   function OrderPage({ page, panel }: OrderPageProps) { … page.order … }
 *
 * The tool also needs its tile in `home/operationTools.ts`, with a picture of `tools/pictureTable.mjs`.
 * A page loads in an effect of its own. `panel.tab` opens other panels and the settlement sheets.
 */
export const PANELS = new Map<string, LoadPanel>(
  Object.entries({
    商品管理: () => import('./goods/goodsPanel'),
    用户评价: () => import('./reviews/reviewsPanel'),
    营业数据: () => import('./figures/businessPanel'),
    结算统计: () => import('./figures/settlementPanel'),
    我的活动: () => import('./marketing/myActivitiesPanel'),
    平台活动: () => import('./marketing/platform/platformPanel'),
    商品派发: () => import('./dispatch/dispatchPanel'),
    订单核销: () => import('./verification/verificationPanel'),
    店铺推广: () => import('./packages/packagesPanel'),
    商家保险: () => import('./insurance/insurancePanel'),
    一键推广: () => import('./marketing/oneClickPanel'),
    取餐大屏: () => import('./pickupScreen/pickupScreenPanel'),
  }),
);
