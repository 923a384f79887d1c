import { useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { orderList } from '../../api/orders/orders';
import {
  packingGoodsSale,
  type StatisSummary,
  saasSaleTip,
  supplierGoods,
  supplierRefundGoods,
  supplierRefundSummary,
  supplierSalesGoods,
} from '../../api/statistics/businessStatistics';
import { createLoad, type Load } from '../../records/load';
import { useAccountRoles } from '../../shop/account';
import { HelpMark } from '../../ui/HelpMark';
import { LinkRow } from '../../ui/lists/LinkRow';
import type { PlainPage } from '../../ui/pages';
import { CARD, COLORS, INK, SHADE, SPACE, TEXT } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import { isBlank } from '../../util/text';
import { operationPanel, type PanelPageProps } from '../operationPanel';
import { BusinessTablePage } from './BusinessTablePage';
import { createBusinessTable } from './businessTable';
import {
  CHAIN_SALE_COLUMNS,
  GOODS_COLUMNS,
  ORDER_COLUMNS,
  orderLabel,
  REFUND_COLUMNS,
  SALE_COLUMNS,
} from './tableColumns';

/** 营业数据: a menu of four tables. */
export const panel = operationPanel<SalesTip, PlainPage<'main' | TablePage>>({
  create: () => createLoad(saasSaleTip),
  pages: {
    main: MenuPage,
    order: OrderTable,
    goods: GoodsTable,
    sale: SaleTable,
    refund: RefundTable,
  },
  linked: ['order', 'goods', 'sale', 'refund'],
  leave: (salesTip) => salesTip.clear(),
});

/** What the columns of the sales table mean to a chain. */
type SalesTip = Load<{ tip?: string }>;

type TablePage = 'order' | 'goods' | 'sale' | 'refund';
type PageProps = PanelPageProps<SalesTip, PlainPage<'main' | TablePage>>;

const TITLES: Record<TablePage, string> = {
  order: '订单列表',
  goods: '商品统计',
  sale: '销售统计',
  refund: '退款统计',
};

function MenuPage({ panel: way }: PageProps) {
  return (
    <TabPage title="营业统计" onBack={way.back}>
      <View style={styles.menu}>
        {Object.entries(TITLES).map(([page, title]) => (
          <LinkRow
            key={page}
            accessibilityLabel={`营业统计 ${title}`}
            onPress={() => way.open({ name: page as TablePage })}
          >
            <Text style={styles.name}>{title}</Text>
          </LinkRow>
        ))}
      </View>
    </TabPage>
  );
}

function OrderTable({ panel: way }: PageProps) {
  return (
    <BusinessTablePage
      title={TITLES.order}
      panel={way}
      createTable={() =>
        createBusinessTable({
          fetch: (query) =>
            orderList({ ...query, start_time: query.startDate, end_time: query.endDate }),
          contentOf: ({ order_id }) => order_id,
        })
      }
      columns={ORDER_COLUMNS}
      labelOf={orderLabel}
      empty={{
        title: '暂无订单',
        subtitle: '当前查询日期范围内暂无订单，可调整起止日期后重新查询',
        accessibilityLabel:
          '营业统计暂无订单。当前查询日期范围内暂无订单，可调整起止日期后重新查询',
      }}
    />
  );
}

function GoodsTable({ panel: way }: PageProps) {
  return (
    <BusinessTablePage
      title={TITLES.goods}
      panel={way}
      createTable={() =>
        createBusinessTable({
          fetch: supplierGoods,
          contentOf: ({ date, goods_name, cost_price }) => `${date} ${goods_name} ${cost_price}`,
          sumUp: packingGoodsSale,
        })
      }
      columns={GOODS_COLUMNS}
      renderSum={({ goods_amount }) =>
        isBlank(goods_amount) ? null : (
          <Text style={styles.packing}>
            其他费用：打包费用<Text style={styles.amount}>{goods_amount}</Text>元
          </Text>
        )
      }
      empty={noData('暂无商品销售汇总，可调整日期区间或下拉刷新')}
    />
  );
}

function SaleTable({ panel: way, model: salesTip }: PageProps) {
  const { isSaas } = useAccountRoles();
  const tip = useStore(salesTip.store).data?.tip?.trim();
  useEffect(() => {
    const isKnown = salesTip.store.getState().data !== undefined;
    if (isSaas && !isKnown) void salesTip.load();
  }, [isSaas, salesTip]);
  return (
    <BusinessTablePage
      title={TITLES.sale}
      panel={way}
      createTable={() =>
        createBusinessTable({ fetch: supplierSalesGoods, contentOf: ({ date }) => date })
      }
      columns={isSaas ? CHAIN_SALE_COLUMNS : SALE_COLUMNS}
      rightButton={
        isSaas &&
        tip && (
          <View style={styles.help}>
            <HelpMark title="说明" label="销售统计说明" text={tip} tintColor={SHADE.white} />
          </View>
        )
      }
      empty={noData('暂无销售统计行，请确认日期范围后重试')}
    />
  );
}

function RefundTable({ panel: way }: PageProps) {
  return (
    <BusinessTablePage
      title={TITLES.refund}
      panel={way}
      createTable={() =>
        createBusinessTable({
          fetch: supplierRefundGoods,
          contentOf: ({ date }) => date,
          sumUp: supplierRefundSummary,
        })
      }
      columns={REFUND_COLUMNS}
      renderSum={(sum) => <RefundSums sum={sum} />}
      empty={noData('暂无退款相关汇总数据')}
    />
  );
}

function RefundSums({ sum }: { sum: StatisSummary }) {
  const { totalOrderNumber = 0, totalRefundAmount = '0.00' } = sum;
  return (
    <View
      accessible
      accessibilityLabel="退款汇总"
      accessibilityValue={{ text: `${totalOrderNumber} 单，扣款 ${totalRefundAmount} 元` }}
      style={styles.sums}
    >
      <View style={styles.sum}>
        <Text style={styles.sumValue}>{totalOrderNumber}</Text>
        <Text style={styles.sumLabel}>总计退单单数（单）</Text>
      </View>
      <View style={styles.sum}>
        <Text style={styles.sumValue}>{totalRefundAmount}</Text>
        <Text style={styles.sumLabel}>总计扣款金额（元）</Text>
      </View>
    </View>
  );
}

function noData(subtitle: string) {
  return { title: '暂无数据', subtitle, accessibilityLabel: `暂无营业统计数据。${subtitle}` };
}

const styles = StyleSheet.create({
  menu: { ...CARD, margin: SPACE.m, overflow: 'hidden' },
  name: { flex: 1, fontSize: TEXT.body, color: INK.text },
  packing: {
    paddingHorizontal: SPACE.m,
    paddingVertical: SPACE.s,
    fontSize: TEXT.small,
    color: INK.secondary,
  },
  amount: { fontWeight: '700', color: COLORS.primary, fontVariant: ['tabular-nums'] },
  help: { paddingHorizontal: SPACE.m },
  sums: { flexDirection: 'row', gap: SPACE.m, padding: SPACE.m },
  sum: { ...CARD, flex: 1, alignItems: 'center', gap: SPACE.xs, paddingVertical: SPACE.l },
  sumValue: {
    fontSize: TEXT.figure,
    fontWeight: '700',
    color: INK.text,
    fontVariant: ['tabular-nums'],
  },
  sumLabel: { fontSize: TEXT.tiny, color: INK.secondary },
});
