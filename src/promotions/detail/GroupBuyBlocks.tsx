import { type ApiRecord, entriesOf, isApiRecord } from '../../api/values';
import { SectionCard } from '../../ui/SectionCard';
import { ActivityDetailLine } from '../kit/ActivityDetailLine';
import { detailScalarString } from '../kit/detailText';
import type { ShopActivityDetail } from '../kit/mergeShopActivityDetailPayload';
import { FigureTable } from './FigureTable';
import { statFigure } from './statFigure';

const MOST_LINES = 20;

/** What the service has to say about a group-buy, besides what stands at the head of the page. */
export function GroupPromotionTxtBlock({ detail }: { detail: ShopActivityDetail }) {
  const lines = entriesOf(detail.promotion_txt ?? detail.promotionTxt)
    .slice(0, MOST_LINES)
    .filter(isApiRecord)
    .map(({ title, value }) => ({
      title: detailScalarString(title),
      value: detailScalarString(value),
    }))
    .filter(({ title }) => !DETAIL_HEAD_LABELS.includes(title.replace(/[\s：:]/g, '')));
  if (lines.length === 0) return null;
  return (
    <SectionCard>
      {lines.map(({ title, value }) => (
        <ActivityDetailLine key={`${title}${value}`} muted={title} val={value} />
      ))}
    </SectionCard>
  );
}

const DETAIL_HEAD_LABELS = ['活动类型', '开始时间', '结束时间', '创建时间'];

/** How many groups came together, and what they ordered. */
export function GroupStatisticsBlock({ detail }: { detail: ShopActivityDetail }) {
  const statistics = detail.promotion_statistics ?? detail.promotionStatistics;
  if (!isApiRecord(statistics)) return null;
  return (
    <SectionCard title="活动商品统计">
      <FigureTable
        head={['', '订单总数', '订单\n总金额', '优惠总额']}
        rows={groupFigures(statistics)}
      />
      <FigureTable
        rows={AVERAGES.map(({ label, find, none }) => [label, find(statistics) ?? none])}
      />
    </SectionCard>
  );
}

function groupFigures(statistics: ApiRecord): string[][] {
  return STATES.map(({ label, figures }) => [
    label,
    ...figures.map((find) => find(statistics) ?? '0'),
  ]);
}

const STATES = [
  {
    label: '总计',
    figures: [
      statFigure('totalNumber', 'total_order_number', 'order_num_total'),
      statFigure('totalAmount', 'total_order_amount', 'order_amount_total'),
      statFigure(
        ...['totalDiscountAmount', 'discount_total_amount'],
        ...['preferential_total_amount', 'total_preferential_amount'],
      ),
    ],
  },
  {
    label: '拼团中',
    figures: [
      statFigure('processingNumber', 'grouping_number', 'in_group_number'),
      statFigure('processingAmount', 'grouping_amount'),
      statFigure('processingDiscountAmount', 'grouping_discount_amount'),
    ],
  },
  {
    label: '拼团成功',
    figures: [
      statFigure('successNumber', 'group_success_number', 'successGroupNumber'),
      statFigure('successAmount', 'group_success_amount'),
      statFigure('successDiscountAmount', 'group_success_discount_amount'),
    ],
  },
  {
    label: '成团失败',
    figures: [
      statFigure('failNumber', 'failedNumber', 'fail_group_number'),
      statFigure('failAmount', 'failedAmount'),
      statFigure('failDiscountAmount', 'failed_discount_amount'),
    ],
  },
  {
    label: '退款',
    figures: [
      statFigure('refundNumber', 'refund_order_number'),
      statFigure('refundAmount'),
      statFigure('refundDiscountAmount'),
    ],
  },
];

const AVERAGES = [
  { label: '成团率', find: statFigure('successRate', 'groupSuccessRate', 'rate'), none: '0%' },
  {
    label: '每团平均人数',
    find: statFigure(
      ...['avgGroupPeople', 'averageGroupPeople', 'per_group_avg', 'average_per_group'],
    ),
    none: '0',
  },
  {
    label: '活动平均客单价',
    find: statFigure(
      ...['avgOrderAmount', 'averageOrderAmount', 'activity_avg_order', 'average_order_price'],
    ),
    none: '0',
  },
];
