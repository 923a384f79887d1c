import { useEffect, useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import { useStore } from 'zustand';
import { useAccount } from '../shop/account';
import { EmptyStateView } from '../ui/EmptyStateView';
import { LoadFailure, LoadRetry } from '../ui/lists/ListFooter';
import { RowList } from '../ui/lists/RowList';
import { Noticed } from '../ui/PageFooter';
import { useReturn } from '../ui/Place';
import { INK, SPACE, TEXT } from '../ui/palette';
import { TabPage } from '../ui/TabPage';
import { DayBalance } from './DayBalance';
import { createDaySettlement, type SettleBalanceMode } from './daySettlement';
import { SettleDayRow } from './SettleDayRow';
import { SettleOrderRow } from './SettleOrderRow';
import { ShopSettlementOrderDetailBody } from './ShopSettlementOrderDetailBody';

interface ShopSettleBalanceModalProps {
  onClose: () => void;
  mode: SettleBalanceMode;
  /** As 2024-05-01. */
  initialDate: string;
  /** The merchant came here from the sum of all their shops. */
  isOneOfMany?: boolean;
  sysCode?: string;
  isSaasShop: boolean;
}

const TITLES: Record<SettleBalanceMode, string> = {
  real: '实收金额结算',
  turnover: '营业额明细',
  refund: '退款扣减明细',
};

/** One day's settlement, made anew for each opening: its sums, its orders, and the fees of each. */
export function ShopSettleBalanceModal({
  onClose,
  mode,
  initialDate,
  isOneOfMany,
  sysCode,
  isSaasShop,
}: ShopSettleBalanceModalProps) {
  const [day] = useState(() => createDaySettlement(mode, initialDate));
  const { opened } = useStore(day.store);
  const { data: fees, failure } = useStore(day.fees.store);
  const { failure: balanceFailure } = useStore(day.balance.store);
  const { failure: ordersFailure } = useStore(day.orders.store);
  // Only chains are asked about their income by their code.
  const askedCode = mode === 'real' && !isSaasShop ? undefined : sysCode;
  useEffect(() => void day.loadBalanceFor(askedCode), [day, askedCode]);
  useEffect(() => void day.orders.ask(), [day]);
  useReturn(() => void day.reload());

  return (
    <>
      <TabPage title={TITLES[mode]} onBack={onClose}>
        <SettleDayRow day={day} />
        <Noticed
          notice={
            balanceFailure &&
            !ordersFailure && <LoadRetry failure={balanceFailure} onRetry={day.reload} />
          }
        >
          <RowList
            name="结算订单列表"
            rows={day.orders}
            renderRow={(order) => <SettleOrderRow order={order} onPress={day.openOrder} />}
            moreText="↑ 上拉可以加载更多"
            endText={mode === 'real' ? '- END -' : ''}
            header={
              <>
                {isOneOfMany && <OneOfMany />}
                <DayBalance day={day} mode={mode} isSaasShop={isSaasShop} />
              </>
            }
            empty={{
              title: '暂无订单',
              subtitle: '',
              accessibilityLabel: '暂无订单',
              loadingLabel: '结算订单列表加载中',
              loadingStyle: 'card',
            }}
          />
        </Noticed>
      </TabPage>
      {opened && (
        <TabPage title="订单结算详情" onBack={day.closeOrder}>
          <LoadFailure from={day.fees} />
          {fees || failure ? (
            <ShopSettlementOrderDetailBody detail={fees} order={opened} />
          ) : (
            <EmptyStateView loading loadingStyle="card" accessibilityLabel="订单结算详情加载中" />
          )}
        </TabPage>
      )}
    </>
  );
}

/** The sum of all shops is looked into one shop at a time. */
function OneOfMany() {
  const name = useAccount()?.shop_name;
  return (
    <Text style={styles.note}>
      {`以下只是当前店铺${name ? `「${name}」` : ''}的明细，不含其他店铺`}
    </Text>
  );
}

const styles = StyleSheet.create({
  note: {
    marginHorizontal: SPACE.m,
    marginBottom: SPACE.s,
    color: INK.text,
    fontSize: TEXT.small,
    lineHeight: 20,
  },
});
