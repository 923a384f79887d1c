import { createStore } from 'zustand/vanilla';
import {
  verificationOrderConfirm,
  verificationOrderDetail,
  verificationOrderList,
} from '../../api/orders/verification';
import { failure } from '../../net/answer';
import { takeShopTicket } from '../../session/appEvents';
import { act } from '../../ui/act';
import { showTip } from '../../ui/dialogs';
import { asTakenByShop, type FoundOrder, toFoundOrder } from './foundOrder';

interface VerificationState {
  /** A pick-up code or a mobile number. */
  query: string;
  /** What the last search found. */
  orders: readonly FoundOrder[];
  /** The order that is looked at. */
  order?: FoundOrder;
  wasFoundByCode: boolean;
}

export type Verification = ReturnType<typeof createVerification>;

/**
 * The counter does one thing at a time: it searches, looks up a code, or hands over a meal. The button
 * is "search", "code", or the id of the order.
 */
export const COUNTER = 'order at the counter';

/** Every action answers whether it was done. */
export function createVerification() {
  const store = createStore<VerificationState>(() => ({
    query: '',
    orders: [],
    wasFoundByCode: false,
  }));
  const { getState, setState } = store;

  return {
    store,
    type: (query: string) => setState({ query }),
    show: (order: FoundOrder) => setState({ order, wasFoundByCode: false }),
    search,
    findByCode,
    handOver,
  };

  async function search(): Promise<boolean> {
    const query = getState().query.trim();
    if (!query) {
      showTip('', '请输入取餐码或手机号');
      return false;
    }
    setState({ query });
    return act({
      on: COUNTER,
      button: 'search',
      send: () => verificationOrderList(query),
      refused: '查询失败',
      onDone: (orders = []) => setState({ orders: orders.map(toFoundOrder) }),
    });
  }

  /**
   * By what a customer's QR code holds, scanned or typed. A refusal is read before the answer comes:
   * a scanner would see the same code again at once.
   */
  async function findByCode(code: string): Promise<boolean> {
    let refusalRead: Promise<void> | undefined;
    let tellRead = () => {};
    const isFound = await act({
      on: COUNTER,
      button: 'code',
      send: async () => {
        const answer = await verificationOrderDetail('', code);
        return answer.success && !answer.data.orderId ? failure('查询失败') : answer;
      },
      refused: '查询失败',
      onDone: (order) => {
        if (order) setState({ order: toFoundOrder(order), wasFoundByCode: true });
      },
      onRefused: () => {
        refusalRead = new Promise((resolve) => {
          tellRead = resolve;
        });
      },
      onRefusalRead: () => tellRead(),
    });
    await refusalRead;
    return isFound;
  }

  /** The customer has the meal. Who looks at another order meanwhile goes on seeing that one. */
  async function handOver(order: FoundOrder, wasFoundByCode: boolean): Promise<boolean> {
    const { orderId } = order;
    return act({
      on: COUNTER,
      button: orderId,
      send: () => verificationOrderConfirm(orderId, wasFoundByCode ? 0 : 1),
      refused: '确认取餐失败',
      wasDone: () => isTaken(orderId),
      onDone: () => put(asTakenByShop(order)),
      onRefused: () => void isTaken(orderId),
    });
  }

  /** Asks for one order, and shows what became of it. */
  async function isTaken(orderId: string): Promise<boolean | undefined> {
    const isSameShop = takeShopTicket();
    const { data } = await verificationOrderDetail(orderId);
    if (!data || !isSameShop()) return undefined;
    const order = toFoundOrder(data);
    put(order);
    return order.isTaken;
  }

  /** Wherever it is shown. */
  function put(order: FoundOrder): void {
    const newest = (shown: FoundOrder) => (shown.orderId === order.orderId ? order : shown);
    setState((shown) => ({
      order: shown.order && newest(shown.order),
      orders: shown.orders.map(newest),
    }));
  }
}
