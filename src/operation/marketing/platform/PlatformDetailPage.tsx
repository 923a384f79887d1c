import { ScrollView, StyleSheet } from 'react-native';
import { useStore } from 'zustand';
import type { PromotionItem } from '../../../api/promotions/platformPromotions';
import { platformPromoDetailGoodsRowFromApi } from '../../../promotions/kit/platformPromotion';
import { useActing } from '../../../records/underWay';
import { Button } from '../../../ui/Button';
import { EmptyStateView } from '../../../ui/EmptyStateView';
import { LoadRetry } from '../../../ui/lists/ListFooter';
import { PageFooter } from '../../../ui/PageFooter';
import { SPACE } from '../../../ui/palette';
import { TabPage } from '../../../ui/TabPage';
import type { PanelPageProps } from '../../operationPanel';
import { PlatformPromoFormBlock } from './PlatformPromoFormBlock';
import { PlatformPromotionCard } from './PlatformPromotionCard';
import { joining, type PlatformActivities, type PlatformPage } from './platformActivities';
import { COUPON_PACKAGE } from './platformPromotionText';

/** One promotion of the platform: its rules, its dishes, and what it has brought. */
export function PlatformDetailPage({
  model: activities,
  panel: way,
}: PanelPageProps<PlatformActivities, PlatformPage>) {
  const promotion = useStore(activities.store, ({ opened }) => opened);
  const { data, isLoading, failure } = useStore(activities.detail.store);
  const isJoining = useActing(joining(promotion)) !== undefined;
  // Nobody agrees to what they can't read.
  const areTermsKnown = data && (data.promotion_info || data.goods_list.length > 0);
  if (isLoading) {
    return (
      <TabPage title="活动详情" onBack={way.back}>
        <EmptyStateView loading accessibilityLabel="活动详情加载中" />
      </TabPage>
    );
  }
  return (
    <TabPage title="活动详情" onBack={way.back}>
      <ScrollView contentContainerStyle={styles.page}>
        <PlatformPromotionCard promotion={promotion} />
        {promotion.type === COUPON_PACKAGE ? (
          <CouponPackage promotion={promotion} />
        ) : (
          data?.goods_list.map((row, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: dishes come without a code, and never move
            <GoodsBlock key={index} row={row} />
          ))
        )}
        {failure && <LoadRetry failure={failure} onRetry={activities.loadDetail} />}
        {promotion.shop_confirm_status === 2 && (
          <PlatformPromoFormBlock
            title="活动数据"
            headers={['参与人数', '参与订单数', '商家投入\n费用']}
            values={[promotion.join_times, promotion.join_order_times, promotion.merchants_cost]}
          />
        )}
      </ScrollView>
      {areTermsKnown && promotion.shop_confirm_status === 1 && (
        <PageFooter>
          <Button
            label="确认参加该活动"
            busy={isJoining}
            onPress={() => activities.join(promotion)}
          />
        </PageFooter>
      )}
    </TabPage>
  );
}

function CouponPackage({ promotion }: { promotion: PromotionItem }) {
  const { coupon_package_total, ratio_merchants, share_rule } = promotion;
  return (
    <PlatformPromoFormBlock
      title="优惠券详情"
      headers={['单张券值（元）', '预估商家每张优惠券\n承担金额（元）']}
      values={[coupon_package_total, ratio_merchants]}
      tip={share_rule?.trim() && `同享规则：${share_rule.trim()}`}
    />
  );
}

function GoodsBlock({ row }: { row: unknown }) {
  const goods = platformPromoDetailGoodsRowFromApi(row);
  return (
    <PlatformPromoFormBlock
      title={goods.name}
      subtitle={`规格：${goods.specification}`}
      headers={['活动成本价', '活动售价', '当日活动\n上限', '剩余库存']}
      values={[goods.costYuan, goods.sellYuan, goods.dailyLimit, goods.stock]}
    />
  );
}

const styles = StyleSheet.create({
  page: { padding: SPACE.m, gap: SPACE.m },
});
