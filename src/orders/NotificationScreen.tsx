import { useEffect, useState } from 'react';
import { useAndroidHardwareBack } from '../ui/androidHardwareBack';
import { useAccountGeneration } from '../ui/useAccountGeneration';
import { listenToNewDay } from '../ui/useToday';
import { useNotify } from './NotifyProvider';
import { NotifyPage } from './notify/NotifyPage';
import { TodayOrdersPage } from './notify/TodayOrdersPage';
import { createTodayOrders } from './notify/todayOrders';
import { useSubPageSignal } from './useSubPageSignal';

interface NotificationScreenProps {
  onSubPageChange: (open: boolean) => void;
}

/** Calls customers whose meals are ready: by the number on the ticket, or from today's list. */
export function NotificationScreen({ onSubPageChange }: NotificationScreenProps) {
  const [today] = useState(createTodayOrders);
  const [isTodayOpen, setTodayOpen] = useState(false);
  const setShowNotifyButton = useNotify()?.setShowNotifyButton;

  useAccountGeneration(() => {
    setTodayOpen(false);
    today.clear();
  });
  useEffect(() => setShowNotifyButton?.(!isTodayOpen), [isTodayOpen, setShowNotifyButton]);
  useEffect(() => (isTodayOpen ? listenToNewDay(today.open) : undefined), [isTodayOpen, today]);
  useSubPageSignal(isTodayOpen, onSubPageChange);
  useAndroidHardwareBack(isTodayOpen, () => {
    setTodayOpen(false);
    return true;
  });

  if (isTodayOpen) return <TodayOrdersPage today={today} onBack={() => setTodayOpen(false)} />;
  return (
    <NotifyPage
      onShowToday={() => {
        setTodayOpen(true);
        today.open();
      }}
    />
  );
}
