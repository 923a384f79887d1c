import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { type ApiRecord, entriesOf, isApiRecord } from '../../api/values';
import { CARD, INK, SPACE, TEXT } from '../../ui/palette';
import { SectionHead } from '../../ui/SectionHead';
import { WordChips } from '../../ui/WordChips';
import { leadingAmount, leadingNumber } from '../../util/numbers';
import { detailFirstString, detailScalarString } from '../kit/detailText';
import { discountRate } from '../kit/discountRate';
import type { ShopActivityDetail } from '../kit/mergeShopActivityDetailPayload';
import { timeSettingOf } from '../kit/promotionCycle';
import { PROMO_UNLIMITED_VALUE } from '../kit/promotionLimits';
import { weekdayChipLabelsFromWeeksCsv } from '../kit/savedDetail';
import { FigureTable } from './FigureTable';

interface TimeDetailExtraProps {
  detail: ShopActivityDetail;
  hidesGoods?: boolean;
}

/** When a promotion counts, and what was sold of its dishes. */
export function TimeDetailExtra({ detail, hidesGoods = false }: TimeDetailExtraProps) {
  const openType = detailFirstString(detail, ['open_type', 'openType']).trim();
  const setting = timeSettingOf(detail);
  const days = weekdayChipLabelsFromWeeksCsv(setting.weeks);
  const slots = entriesOf(setting.times).filter(isApiRecord).map(slotText);
  const goods = hidesGoods ? [] : entriesOf(detail.goods_list ?? detail.goodsList);
  const hasCycle = openType === '2' && days.length + slots.length > 0;
  if (openType !== '1' && !hasCycle && goods.length === 0) return null;

  return (
    <View style={styles.card}>
      {openType === '1' && (
        <Section title="周期循环">
          <Text style={styles.text}>活动期间任意时间</Text>
        </Section>
      )}
      {hasCycle && (
        <>
          <Section title="周期循环">
            <WordChips words={days} />
          </Section>
          <Section title="时间循环">
            <WordChips words={slots} />
          </Section>
        </>
      )}
      {goods.length > 0 && (
        <Section title="活动商品统计">
          <GoodsFigures
            goods={goods}
            isDiscount={detailFirstString(detail, ['type', 'promotion_type']).trim() === '2'}
          />
        </Section>
      )}
    </View>
  );
}

function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <View style={styles.section}>
      <SectionHead title={title} />
      {children}
    </View>
  );
}

function slotText({ begin_time, beginTime, end_time, endTime }: ApiRecord): string {
  return [begin_time ?? beginTime, end_time ?? endTime]
    .map((time) => detailScalarString(time) || '?')
    .join(' - ');
}

const MOST_GOODS = 30;

function GoodsFigures({ goods, isDiscount }: { goods: readonly unknown[]; isDiscount: boolean }) {
  const rows = goods
    .slice(0, MOST_GOODS)
    .filter(isApiRecord)
    .map((row) => [
      detailFirstString(row, GOODS_NAMES) || '-',
      isDiscount ? discountCell(row.discount) : priceCell(row.discount),
      detailFirstString(row, SOLD) || '-',
      leftCell(detailFirstString(row, LEFT)),
    ]);
  return (
    <FigureTable
      head={['商品名称', isDiscount ? '折扣' : '活动价', '活动累计\n销量', '今日剩余\n库存']}
      rows={rows}
    />
  );
}

/** "85%(8.50折)" */
function discountCell(discount: unknown): string {
  const text = detailScalarString(discount);
  if (leadingNumber(text) === undefined) return text || '-';
  return `${text}%(${discountRate(text) ?? '0.00折'})`;
}

/** The special price stands in the field of the discount: "¥ 12.50". */
function priceCell(price: unknown): string {
  const text = detailScalarString(price);
  return text ? `¥ ${leadingAmount(text) ?? text}` : '-';
}

function leftCell(left: string): string {
  const isUnlimited = (leadingNumber(left) ?? 0) >= PROMO_UNLIMITED_VALUE;
  return isUnlimited ? '不限量' : left || '-';
}

const GOODS_NAMES = ['goods_name', 'goodsName', 'name', 'good_name', 'goodName'];

const SOLD = [
  ...['total_sales', 'totalSales', 'activity_total_sales', 'activityTotalSales'],
  ...['cumulative_sales', 'cumulativeSales', 'activity_sales', 'activitySales', 'sales'],
  ...['sale_num', 'saleNum', 'sales_volume', 'salesVolume'],
];

const LEFT = [
  ...['left_stock', 'leftStock', 'today_left_stock', 'todayLeftStock', 'today_remain_stock'],
  ...['todayRemainStock', 'remain_stock', 'remainStock', 'stock', 'stock_num', 'stockNum'],
];

const styles = StyleSheet.create({
  card: { ...CARD, padding: SPACE.l, gap: SPACE.l },
  section: { gap: SPACE.s },
  text: { color: INK.secondary, fontSize: TEXT.small },
});
