import { ScrollView } from 'react-native';
import { Button } from '../ui/Button';
import { TabHomeView } from '../ui/TabHomeView';
import type { OperationTab } from './operationTab';

const TOOLS = ['开店进度', '用户评价', '营业数据', '结算统计', '订单核销', '取餐大屏'];

export function OperationHome({ tab }: { tab: OperationTab }) {
  return (
    <TabHomeView title="店铺运营">
      <ScrollView>
        {TOOLS.map((name) => (
          <Button key={name} look="text" label={name} onPress={() => tab.openPanel(name)} />
        ))}
      </ScrollView>
    </TabHomeView>
  );
}
