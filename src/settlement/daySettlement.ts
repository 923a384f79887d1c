import { createStore } from 'zustand/vanilla';
import {
  type SdOrderItem,
  sdDetailOfOneDayList,
  sdSettlementOrderDetailV2,
} from '../api/settlement/settledOrders';
import { settleDayBalanceInfo } from '../api/settlement/settlementBalance';
import { createLoad } from '../records/load';
import { keyedRows } from '../records/rowKeys';
import { createRows } from '../records/rows';

/** Which of a day's figures is looked into: the income, all that was sold, or the refunds. */
export type SettleBalanceMode = 'real' | 'turnover' | 'refund';

/** A day whose settlement is looked at, and which of its figures. */
export interface SettledDay {
  mode: SettleBalanceMode;
  /** As 2024-05-01. */
  date: string;
  /** The figure was the sum of all shops. The day is that of the open one alone. */
  isOneOfMany?: boolean;
}

/** 0 ordinary orders, 1 refunds, 2 both. */
export type SettleOrderType = 0 | 1 | 2;

interface DaySettlementState {
  /** As 2024-05-01. */
  day: string;
  orderType: SettleOrderType;
  /** The order whose fees are looked at. */
  opened?: SettleOrder;
}

export type SettleOrder = SdOrderItem & { key: string };

export type DaySettlement = ReturnType<typeof createDaySettlement>;

const FIRST_TYPE: Record<SettleBalanceMode, SettleOrderType> = { real: 2, turnover: 0, refund: 1 };

/** The settlement of one day, order by order. The figures of a day go when another is chosen. */
export function createDaySettlement(mode: SettleBalanceMode, firstDay: string) {
  const store = createStore<DaySettlementState>(() => ({
    day: firstDay,
    orderType: FIRST_TYPE[mode],
  }));
  const balance = createLoad(settleDayBalanceInfo);
  const fees = createLoad(readFees);
  const { getState, setState } = store;
  let sysCode: string | undefined;

  const orders = createRows({
    ...keyedRows({
      fetch(page) {
        const { day: date, orderType: order_type } = getState();
        return sdDetailOfOneDayList({ date, order_type, ...page });
      },
      contentOf,
    }),
    toRow: ({ row, key }): SettleOrder => ({ ...row, key }),
    pageSize: 10,
    failed: '结算订单加载失败',
  });

  return {
    store,
    /** What the day came to. */
    balance,
    /** What the opened order brought, and how that came about. */
    fees,
    orders: { ...orders, loadFromTop, retry },
    /** Asks for the sums of the day with the code of the shop, where the service wants one. */
    async loadBalanceFor(code?: string): Promise<void> {
      sysCode = code;
      await loadBalance();
    },
    /** Brings everything shown up to date. */
    async reload(): Promise<void> {
      await Promise.all([loadBalance(), orders.reload()]);
    },
    showDay,
    showType,
    openOrder,
    closeOrder: () => setState({ opened: undefined }),
  };

  async function loadFromTop(): Promise<void> {
    await Promise.all([loadBalance(), orders.loadFromTop()]);
  }

  /** Repeats whatever failed, the sums or the orders: one button is for both. */
  function retry(): Promise<void> {
    if (balance.store.getState().failure) void loadBalance();
    return orders.retry();
  }

  function showDay(day: string): void {
    if (day === getState().day) return;
    setState({ day });
    balance.clear();
    void loadBalance();
    void orders.ask();
  }

  function showType(orderType: SettleOrderType): void {
    if (orderType === getState().orderType) return;
    setState({ orderType });
    void orders.ask();
  }

  function loadBalance() {
    return balance.load({ date: getState().day, sysCode });
  }

  function openOrder(opened: SettleOrder): void {
    setState({ opened });
    void fees.ask(opened);
  }
}

/** Of an order without a number, nothing is known but its row. */
async function readFees(order: SettleOrder): ReturnType<typeof sdSettlementOrderDetailV2> {
  const { order_id: orderId, order_type: orderType, complaint_info_id: complaintInfoId } = order;
  return orderId
    ? sdSettlementOrderDetailV2({ orderId, orderType, complaintInfoId })
    : { success: true, data: {} };
}

/** An order and its refunds stand apart in the list, under the same number. */
function contentOf(order: SdOrderItem): string {
  const { order_id, order_type, complaint_info_id, settle_amount } = order;
  return [order_id, order_type, complaint_info_id, settle_amount].join('/');
}
