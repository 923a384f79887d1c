import type { ShopActivityDetail } from '../kit/mergeShopActivityDetailPayload';
import { ActivitySummaryBlock } from './ActivitySummaryBlock';
import { activityKindOf, activityStatusOf } from './activityDetail';
import { CouponDetailExtra } from './CouponDetailExtra';
import { GroupPromotionTxtBlock, GroupStatisticsBlock } from './GroupBuyBlocks';
import { ReduceDetailExtra } from './ReduceDetailExtra';
import { TimeDetailExtra } from './TimeDetailExtra';

/** What there is to say about a promotion of its kind. */
export function ActivityBlocks({ detail }: { detail: ShopActivityDetail }) {
  const hasBegun = ['8', '9'].includes(activityStatusOf(detail) ?? '');
  switch (activityKindOf(detail)) {
    case 'reduce':
      return (
        <>
          <TimeDetailExtra detail={detail} hidesGoods />
          <ReduceDetailExtra detail={detail} />
        </>
      );
    case 'coupon':
      return <CouponDetailExtra detail={detail} />;
    case 'group':
      return (
        <>
          <GroupPromotionTxtBlock detail={detail} />
          <TimeDetailExtra detail={detail} hidesGoods />
          {hasBegun && <GroupStatisticsBlock detail={detail} />}
        </>
      );
    case 'time':
      return <TimeDetailExtra detail={detail} />;
    default:
      return <ActivitySummaryBlock detail={detail} />;
  }
}
