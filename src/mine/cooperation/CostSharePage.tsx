import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { getAccountRoles } from '../../api/accounts/accountRoles';
import { type CostShareInfo, shopCostShareList } from '../../api/shop/cooperation';
import { createLoad } from '../../records/load';
import { useAccount } from '../../shop/account';
import { Button } from '../../ui/Button';
import { EmptyStateView } from '../../ui/EmptyStateView';
import { imageSourceMap } from '../../ui/images';
import { Loaded } from '../../ui/Loaded';
import { PageFooter } from '../../ui/PageFooter';
import { PageScroll } from '../../ui/PageScroll';
import { INK, SHADE, SPACE, TEXT } from '../../ui/palette';
import { SectionCard } from '../../ui/SectionCard';
import { TabPage } from '../../ui/TabPage';
import { shareInvitation } from './shareInvitation';

/** What the shop pays the platform, and how much less for the shops that it has won. */
export function CostSharePage({ onBack }: { onBack: () => void }) {
  const [costs] = useState(() => createLoad(shopCostShareList));
  useEffect(() => void costs.load(), [costs]);
  const info = useStore(costs.store, ({ data }) => data);
  const mayInvite = getAccountRoles(useAccount()).showSaasShareButton;
  return (
    <TabPage title="合作费用与SaaS推广" onBack={onBack}>
      <View style={styles.page}>
        <Loaded from={costs}>{(known) => <Costs {...known} />}</Loaded>
      </View>
      {mayInvite && info && (
        <PageFooter>
          <Button
            label="去分享"
            accessibilityLabel="分享合作费用与 SaaS 推广链接"
            onPress={() => shareInvitation(info)}
          />
        </PageFooter>
      )}
    </TabPage>
  );
}

function Costs({ commission = [], list = [] }: CostShareInfo) {
  if (commission.length === 0 && list.length === 0) {
    return (
      <EmptyStateView
        imageSource={imageSourceMap.empty_order_list}
        title="暂无推广明细"
        subtitle="邀请成功或数据同步后将显示佣金说明与邀请记录"
      />
    );
  }
  return (
    <PageScroll>
      {commission.length > 0 && (
        <SectionCard>
          {commission.map(({ title = '', content = '' }) => (
            <View
              key={title + content}
              accessible
              accessibilityLabel={`${title || '说明'}，${content || '无'}`}
              style={styles.fee}
            >
              <Text style={styles.text}>{title}</Text>
              <Text style={[styles.text, styles.amount]}>{content}</Text>
            </View>
          ))}
        </SectionCard>
      )}
      {list.length > 0 && (
        <SectionCard title="已成功邀请的用户">
          <Cells
            spoken="表头：序号、店铺名称、经营类目、已减佣金"
            cells={['序号', '店铺名称', '经营类目', '已减佣金']}
          />
          {list.map(({ shop_name, manage_category_name, reduced_commission }, index) => (
            <Cells
              // biome-ignore lint/suspicious/noArrayIndexKey: two shops may have the same name.
              key={index}
              spoken={`第 ${index + 1} 行，店铺 ${shop_name ?? '无'}，经营类目 ${manage_category_name ?? '无'}，已减佣金 ${reduced_commission ?? '无'}`}
              cells={[String(index + 1), shop_name, manage_category_name, reduced_commission]}
            />
          ))}
        </SectionCard>
      )}
    </PageScroll>
  );
}

function Cells({ spoken, cells }: { spoken: string; cells: (string | undefined)[] }) {
  return (
    <View accessible accessibilityLabel={spoken} style={styles.cells}>
      {cells.map((cell = '-', column) => (
        <Text
          // biome-ignore lint/suspicious/noArrayIndexKey: a column is known by its place.
          key={column}
          style={[styles.text, { flex: COLUMN_WIDTHS[column] }]}
        >
          {cell}
        </Text>
      ))}
    </View>
  );
}

const COLUMN_WIDTHS = [2, 5, 4, 3];

const styles = StyleSheet.create({
  page: { flex: 1 },
  fee: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    gap: SPACE.m,
    paddingVertical: SPACE.s,
  },
  amount: { flexShrink: 1, color: INK.secondary, textAlign: 'right' },
  cells: {
    flexDirection: 'row',
    gap: SPACE.s,
    paddingVertical: SPACE.s,
    borderTopWidth: 1,
    borderTopColor: SHADE.line,
  },
  text: { color: INK.text, fontSize: TEXT.small, lineHeight: 20 },
});
