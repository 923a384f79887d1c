import { useEffect, useState } from 'react';
import { listenToNewDay } from '../ui/calendar/useToday';
import { TabHome } from '../ui/TabPage';
import { useNotify } from './NotifyProvider';
import { NotifyPage } from './notify/NotifyPage';
import { TodayOrdersPage } from './notify/TodayOrdersPage';
import { createTodayOrders } from './notify/todayOrders';

/** Calls customers whose meals are ready: by the number on the ticket, or from today's list. */
export function NotificationScreen() {
  const [today] = useState(createTodayOrders);
  const [isTodayOpen, setTodayOpen] = useState(false);
  const setShowNotifyButton = useNotify()?.setShowNotifyButton;

  useEffect(() => setShowNotifyButton?.(!isTodayOpen), [isTodayOpen, setShowNotifyButton]);
  useEffect(() => listenToNewDay(today.reload), [today]);

  function openToday() {
    setTodayOpen(true);
    void today.loadFromTop();
  }

  return (
    <>
      <TabHome>
        <NotifyPage onShowToday={openToday} />
      </TabHome>
      {isTodayOpen && <TodayOrdersPage today={today} onBack={() => setTodayOpen(false)} />}
    </>
  );
}
