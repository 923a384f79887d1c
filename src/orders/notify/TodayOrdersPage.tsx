import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useActing } from '../../records/underWay';
import { RowList } from '../../ui/lists/RowList';
import { TabPage } from '../../ui/TabPage';
import { useOrderNews } from '../useOrderNews';
import { TodayOrderCard } from './TodayOrderCard';
import { CALLING_FROM_LIST, type TodayOrders } from './todayOrders';

interface TodayOrdersPageProps {
  today: TodayOrders;
  onBack: () => void;
}

/** Today's dine-in and pick-up orders, each with a button that calls its customer. */
export function TodayOrdersPage({ today, onBack }: TodayOrdersPageProps) {
  const calling = useActing(CALLING_FROM_LIST);
  const { bottom } = useSafeAreaInsets();
  useOrderNews(today.reload);
  return (
    <TabPage title="今日订单" onBack={onBack}>
      <RowList
        name="今日订单列表"
        rows={today}
        renderRow={(item) => (
          <TodayOrderCard
            item={item}
            isCalling={calling === item.id}
            isBlocked={calling !== undefined}
            onNotify={today.notifyTodayOrder}
          />
        )}
        newRows="个新订单"
        endText=""
        empty={NO_ORDERS}
        style={{ paddingBottom: bottom }}
      />
    </TabPage>
  );
}

const NO_ORDERS = {
  loadingLabel: '今日订单加载中',
  loadingStyle: 'card',
  title: '暂无查询订单',
  subtitle: '今日暂无符合条件的订单，可稍后再试或检查网络',
} as const;
