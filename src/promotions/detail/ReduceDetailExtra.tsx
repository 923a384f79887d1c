import { entriesOf, isApiRecord } from '../../api/values';
import { SectionCard } from '../../ui/SectionCard';
import { WordChips } from '../../ui/WordChips';
import type { ShopActivityDetail } from '../kit/mergeShopActivityDetailPayload';
import { reduceTierText } from './activitySummary';
import { FigureTable } from './FigureTable';
import { nestedFigure, statFigure } from './statFigure';

/** From how much on a 满减 takes off how much, how many took part in it, and what it has cost. */
export function ReduceDetailExtra({ detail }: { detail: ShopActivityDetail }) {
  const tiers = entriesOf(detail.reduce_info ?? detail.reduceInfo)
    .filter(isApiRecord)
    .flatMap((tier) => reduceTierText(tier) ?? []);
  return (
    <>
      {tiers.length > 0 && (
        <SectionCard title="满减梯度">
          <WordChips words={tiers} />
        </SectionCard>
      )}
      <SectionCard title="活动统计">
        <FigureTable
          head={['参与人数', '参与订单', '商家投入\n费用']}
          rows={[FIGURES.map((find) => find(detail) ?? '-')]}
        />
      </SectionCard>
    </>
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
