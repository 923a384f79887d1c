import { createStore } from 'zustand/vanilla';
import {
  verificationOrderConfirm,
  verificationOrderDetail,
  verificationOrderList,
} from '../../api/orders/verification';
import { wasSeen } from '../../net/answer';
import { noteOrder } from '../../orders/knownOrders';
import { TAKEN } from '../../orders/orderActions';
import { createQuestions } from '../../records/questions';
import { act } from '../../ui/act';
import { showRefusal, showTip } from '../../ui/dialogs';
import type { PlainPage } from '../../ui/pages';
import { typedCode, typedMobile } from '../../util/typed';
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

export type VerificationPage = PlainPage<'main' | 'list' | 'detail' | 'scan'>;

/** One meal is handed over at a time. `useActing` tells the id of its order. */
export const COUNTER = 'order at the counter';

/** What a customer says, as it is looked for: a mobile number, or the number on the ticket without its "#". */
export function saidAtCounter(typed: string): string {
  const mobile = typedMobile(typed);
  return /^1\d{10}$/.test(mobile) ? mobile : typedCode(typed).replace(/^#/, '');
}

/** Every action answers whether it was done. */
export function createVerification() {
  const store = createStore<VerificationState>(() => ({
    query: '',
    orders: [],
    wasFoundByCode: false,
  }));
  const { getState, setState } = store;
  const questions = createQuestions();

  return {
    store,
    questions,
    type,
    show: (order: FoundOrder) => setState({ order, wasFoundByCode: false }),
    search,
    findByCode,
    handOver,
  };

  /** What was typed anew is another question: the answer to the one before opens nothing. */
  function type(query: string): void {
    questions.drop();
    setState({ query });
  }

  async function search(): Promise<boolean> {
    const query = getState().query.trim();
    const said = saidAtCounter(query);
    if (!said) {
      showTip('', '请输入取餐码或手机号');
      return false;
    }
    setState({ query });
    const answer = await questions.ask('search', () => verificationOrderList(said));
    if (answer?.success) setState({ orders: answer.data.map(toFoundOrder) });
    else if (answer) showRefusal('查询失败', answer.message);
    return answer?.success ?? false;
  }

  /**
   * By what a customer's QR code holds, scanned or typed. A refusal is read before the answer comes:
   * a scanner would see the same code again at once.
   */
  async function findByCode(code: string): Promise<boolean> {
    const answer = await questions.ask('code', () => verificationOrderDetail('', code));
    if (answer?.success && answer.data.orderId) {
      setState({ order: toFoundOrder(answer.data), wasFoundByCode: true });
      return true;
    }
    if (answer) {
      await new Promise<void>((read) => showRefusal('查询失败', answer.message, read));
    }
    return false;
  }

  /** The customer has the meal. Who looks at another order meanwhile goes on seeing that one. */
  async function handOver(order: FoundOrder, wasFoundByCode: boolean): Promise<boolean> {
    const { orderId, pickUpCode } = order;
    return act({
      on: COUNTER,
      send: () => verificationOrderConfirm(orderId, wasFoundByCode ? 0 : 1),
      refused: '确认取餐失败',
      about: () => (pickUpCode ? `取餐码 ${pickUpCode}` : `订单 ${orderId}`),
      wanted: orderId,
      wasDone: () => isTaken(orderId),
      onDone() {
        put(asTakenByShop(order));
        noteOrder(orderId, { step: TAKEN });
      },
      onRefused: () => void isTaken(orderId),
    });
  }

  /** Asks for one order, and shows what became of it. */
  async function isTaken(orderId: string): Promise<boolean | undefined> {
    const answer = await verificationOrderDetail(orderId);
    if (answer.success) put(toFoundOrder(answer.data));
    return wasSeen(answer, (order) => toFoundOrder(order).isTaken);
  }

  /** Shows an order as it is now, on its page and in the list. */
  function put(order: FoundOrder): void {
    const newest = (shown: FoundOrder) => (shown.orderId === order.orderId ? order : shown);
    setState((shown) => ({
      order: shown.order && newest(shown.order),
      orders: shown.orders.map(newest),
    }));
  }
}
