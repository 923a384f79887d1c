import { createContext, type ReactNode, useContext, useRef, useState } from 'react';
import { notifyTake } from '../api/orders/verification';
import { useActing } from '../records/underWay';
import { act } from '../ui/act';
import { showTip } from '../ui/dialogs';
import { isBlank, textOf } from '../util/text';
import { noteCalled, wasCalled } from './notify/todayOrders';
import { nameOfOrder } from './orderItem';

interface TakeCode {
  /** The typed short number of an order. */
  takeCode: string;
  setTakeCode: (next: string | ((previous: string) => string)) => void;
}

interface Notify extends TakeCode {
  notifyLoading: boolean;
  /** Tells the customer behind the typed number that the meal is ready. */
  notifyTakeFood: () => Promise<void>;
  showNotifyButton: boolean;
  setShowNotifyButton: (show: boolean) => void;
}

const NotifyContext = createContext<Notify | undefined>(undefined);

/** Nothing outside of a `NotifyProvider`. */
export function useNotify(): Notify | undefined {
  return useContext(NotifyContext);
}

/** What the meal-ready layer shares. The typed number is the shell's, so it outlives the layer. */
export function NotifyProvider({
  takeCode,
  setTakeCode,
  children,
}: TakeCode & { children: ReactNode }) {
  const [showNotifyButton, setShowNotifyButton] = useState(true);
  const notifyLoading = useActing(CALLING_BY_NUMBER) !== undefined;
  /** The number in sight is the one that is being called. */
  const isCalled = useRef(false);

  /** Whoever is in a hurry types on meanwhile: the first digit begins the next number. */
  function type(next: Parameters<typeof setTakeCode>[0]) {
    const beginsAnew = isCalled.current;
    isCalled.current = false;
    setTakeCode((typed) => (typeof next === 'function' ? next(beginsAnew ? '' : typed) : next));
  }

  async function notifyTakeFood() {
    if (isBlank(takeCode)) {
      showTip('提示', '请输入订单编号（#后面的号码）');
      return;
    }
    const number = takeCode.trim();
    isCalled.current = true;
    // The phone's clock and the service's differ a little.
    const pressedAt = new Date(Date.now() - 60_000);
    await act({
      on: CALLING_BY_NUMBER,
      send: () => notifyTake({ takeCode: number }),
      done: '通知用户取餐成功',
      refused: '通知失败',
      about: nameOfOrder(number),
      // A customer may be called again, but not twice by one press.
      wanted: number,
      wasDone: () => wasCalled(({ orderShortNum }) => textOf(orderShortNum) === number, pressedAt),
      onDone() {
        void noteCalled(number);
        if (isCalled.current) setTakeCode((typed) => (typed === takeCode ? '' : typed));
      },
    });
    isCalled.current = false;
  }

  return (
    <NotifyContext
      value={{
        takeCode,
        setTakeCode: type,
        notifyLoading,
        notifyTakeFood,
        showNotifyButton,
        setShowNotifyButton,
      }}
    >
      {children}
    </NotifyContext>
  );
}

const CALLING_BY_NUMBER = 'customer by number';
