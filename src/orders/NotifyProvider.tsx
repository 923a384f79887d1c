import { createContext, type ReactNode, useContext, useState } from 'react';
import { notifyTake } from '../api/verification';
import { failure } from '../net/answer';
import { takeShopTicket } from '../session/appEvents';
import { showTip } from '../ui/dialogs';
import { useAccountGeneration } from '../ui/useAccountGeneration';
import { isBlank } from '../util/text';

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
  const [notifyLoading, setNotifyLoading] = useState(false);
  const [showNotifyButton, setShowNotifyButton] = useState(true);
  useAccountGeneration(() => setNotifyLoading(false));

  async function notifyTakeFood() {
    if (isBlank(takeCode)) {
      showTip('提示', '请输入订单编号（#后面的号码）');
      return;
    }
    const isSameShop = takeShopTicket();
    setNotifyLoading(true);
    const answer = await notifyTake({ takeCode: takeCode.trim() }).catch(() =>
      failure('网络异常，请重试'),
    );
    if (!isSameShop()) return;
    setNotifyLoading(false);
    // Whoever is in a hurry types the next number already.
    if (answer.success) setTakeCode((typed) => withoutStart(typed, takeCode));
    showTip('提示', answer.success ? '通知用户取餐成功' : answer.message || '通知失败');
  }

  return (
    <NotifyContext
      value={{
        takeCode,
        setTakeCode,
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

function withoutStart(text: string, start: string): string {
  return text.startsWith(start) ? text.slice(start.length) : text;
}
