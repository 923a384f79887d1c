import { useEffect, useState } from 'react';
import { useBackKey } from '../ui/androidHardwareBack';
import { useAccountGeneration } from '../ui/useAccountGeneration';
import { useSubPageSignal } from '../ui/useSubPageSignal';
import { listenToNewDay } from '../ui/useToday';
import { useNotify } from './NotifyProvider';
import { NotifyPage } from './notify/NotifyPage';
import { TodayOrdersPage } from './notify/TodayOrdersPage';
import { createTodayOrders } from './notify/todayOrders';

interface NotificationScreenProps {
  onSubPageChange: (open: boolean) => void;
}

/** Calls customers whose meals are ready: by the number on the ticket, or from today's list. */
export function NotificationScreen({ onSubPageChange }: NotificationScreenProps) {
  const [today] = useState(createTodayOrders);
  const [isTodayOpen, setTodayOpen] = useState(false);
  const closeToday = () => setTodayOpen(false);
  const setShowNotifyButton = useNotify()?.setShowNotifyButton;

  useAccountGeneration(() => {
    closeToday();
    today.clear();
  });
  useEffect(() => setShowNotifyButton?.(!isTodayOpen), [isTodayOpen, setShowNotifyButton]);
  useEffect(() => (isTodayOpen ? listenToNewDay(today.open) : undefined), [isTodayOpen, today]);
  useSubPageSignal(isTodayOpen, onSubPageChange);
  useBackKey(closeToday, isTodayOpen);

  if (isTodayOpen) return <TodayOrdersPage today={today} onBack={closeToday} />;
  return (
    <NotifyPage
      onShowToday={() => {
        setTodayOpen(true);
        void today.open();
      }}
    />
  );
}
