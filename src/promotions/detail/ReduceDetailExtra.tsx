import { SectionCard } from '../../ui/SectionCard';
import type { ShopActivityDetail } from '../kit/mergeShopActivityDetailPayload';
import { FigureTable } from './FigureTable';
import { nestedFigure, statFigure } from './statFigure';

/** How many took part in a 满减, and what it has cost. */
export function ReduceDetailExtra({ detail }: { detail: ShopActivityDetail }) {
  return (
    <SectionCard title="活动统计">
      <FigureTable
        head={['参与人数', '参与订单', '商家投入\n费用']}
        rows={[FIGURES.map((find) => find(detail) ?? '-')]}
      />
    </SectionCard>
  );
}

const NESTS = [
  ...['promotion_info', 'promotionInfo', 'info', 'activity', 'detail', 'promotion'],
  ...['result', 'data'],
];

const FIGURES = [
  statFigure('join_times'),
  statFigure('join_order_times'),
  statFigure('merchants_cost', 'merchant_cost'),
].map((find) => nestedFigure(NESTS, find));
