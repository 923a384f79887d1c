import { SectionCard } from '../../ui/SectionCard';
import { formatCouponStatCell } from '../kit/detailText';
import type { ShopActivityDetail } from '../kit/mergeShopActivityDetailPayload';
import { type CouponStatRow, couponStatRows, couponStatTotals } from './couponStats';
import { FigureTable } from './FigureTable';

/** What each coupon of a promotion has brought, and all together. */
export function CouponDetailExtra({ detail }: { detail: ShopActivityDetail }) {
  const rows = couponStatRows(detail);
  const totals = { label: '总计', ...couponStatTotals(rows) };
  return (
    <SectionCard>
      <FigureTable
        head={['优惠券', '库存剩余(张)', '已领取(张)', '已使用', '活动成本\n费用']}
        rows={[...rows, totals].map(cellsOf)}
        hasTotals
      />
    </SectionCard>
  );
}

function cellsOf({ label, stock, received, used, cost }: CouponStatRow): string[] {
  // On two lines it reads "满25" and "减3".
  return [label.replace('减', '减\u2060'), stock, received, used, cost].map(formatCouponStatCell);
}
