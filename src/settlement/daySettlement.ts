import { createStore } from 'zustand/vanilla';
import {
  type SdOrderItem,
  type SettlementOrderDetail,
  sdDetailOfOneDayList,
  sdSettlementOrderDetailV2,
} from '../api/settlement/settledOrders';
import { type SettleDayBalance, settleDayBalanceInfo } from '../api/settlement/settlementBalance';
import { takeShopTicket } from '../session/appEvents';
import { createRows } from '../ui/lists/rows';
import { createLatest } from '../util/latest';

/** Which of a day's figures is looked into: the income, all that was sold, or the refunds. */
export type SettleBalanceMode = 'real' | 'turnover' | 'refund';

/** 0 ordinary orders, 1 refunds, 2 both. */
export type SettleOrderType = 0 | 1 | 2;

interface DaySettlementState {
  /** As 2024-05-01. */
  day: string;
  orderType: SettleOrderType;
  balance?: SettleDayBalance;
  balanceLoad: 'loading' | 'failed' | 'done';
  /** The order whose fees are looked at. */
  opened?: OpenedOrder;
}

interface OpenedOrder {
  order: SettleOrder;
  detail?: SettlementOrderDetail;
  load: 'loading' | 'failed' | 'done';
}

export type SettleOrder = SdOrderItem & { key: string };

export type DaySettlement = ReturnType<typeof createDaySettlement>;

const FIRST_TYPE: Record<SettleBalanceMode, SettleOrderType> = { real: 2, turnover: 0, refund: 1 };

/** The settlement of one day, order by order. The figures of a day go when another is chosen. */
export function createDaySettlement(mode: SettleBalanceMode, firstDay: string) {
  const store = createStore<DaySettlementState>(() => ({
    day: firstDay,
    orderType: FIRST_TYPE[mode],
    balanceLoad: 'loading',
  }));
  const balanceLoads = createLatest();
  const orderLoads = createLatest();
  const { getState, setState } = store;
  let sysCode: string | undefined;

  const orders = createRows({
    fetch: (page) => {
      const { day: date, orderType: order_type } = getState();
      return sdDetailOfOneDayList({ date, order_type, ...page });
    },
    toRow: (order: SdOrderItem, index): SettleOrder => ({ ...order, key: keyOf(order, index) }),
    keyOf: ({ key }) => key,
    pageSize: 10,
    failed: '结算订单加载失败',
  });

  return {
    store,
    orders: { ...orders, refresh },
    /** Asks for the sums of the day with the code of the shop, where the service wants one. */
    loadBalanceFor(code?: string): Promise<void> {
      sysCode = code;
      return loadBalance();
    },
    loadBalance,
    /** Brings everything shown up to date. */
    async reload(): Promise<void> {
      await Promise.all([loadBalance(), orders.reload()]);
    },
    showDay,
    showType,
    openOrder,
    closeOrder(): void {
      orderLoads.drop();
      setState({ opened: undefined });
    },
  };

  async function refresh(): Promise<void> {
    await Promise.all([loadBalance(), orders.refresh()]);
  }

  function showDay(day: string): void {
    if (day === getState().day) return;
    setState({ day, balance: undefined });
    void loadBalance();
    void orders.ask();
  }

  function showType(orderType: SettleOrderType): void {
    if (orderType === getState().orderType) return;
    setState({ orderType });
    void orders.ask();
  }

  async function loadBalance(): Promise<void> {
    const isNewest = balanceLoads.take();
    const isSameShop = takeShopTicket();
    setState({ balanceLoad: 'loading' });
    const answer = await settleDayBalanceInfo({ date: getState().day, sysCode });
    if (!isNewest() || !isSameShop()) return;
    if (answer.success) setState({ balance: answer.data, balanceLoad: 'done' });
    else setState({ balanceLoad: 'failed' });
  }

  async function openOrder(order: SettleOrder): Promise<void> {
    const isNewest = orderLoads.take();
    const { order_id: orderId, order_type: orderType, complaint_info_id: complaintInfoId } = order;
    setState({ opened: { order, load: orderId ? 'loading' : 'done' } });
    if (!orderId) return;
    const answer = await sdSettlementOrderDetailV2({ orderId, orderType, complaintInfoId });
    if (!isNewest()) return;
    const { data: detail } = answer;
    setState({ opened: { order, detail, load: answer.success ? 'done' : 'failed' } });
  }
}

/** An order and its refunds stand apart in the list, under the same number. */
function keyOf(order: SdOrderItem, index: number): string {
  const { order_id, order_type, complaint_info_id, settle_amount } = order;
  const parts = [order_id, order_type, complaint_info_id, settle_amount];
  return order_id ? parts.join('/') : String(index);
}
