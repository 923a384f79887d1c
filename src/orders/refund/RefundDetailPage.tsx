import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { BalancedText } from '../../ui/BalancedText';
import { Button } from '../../ui/Button';
import { EmptyStateView } from '../../ui/EmptyStateView';
import { LoadFailure } from '../../ui/lists/ListFooter';
import { CARD, COLORS, INK, SHADE, SPACE, TEXT } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import { OrderFact } from '../card/OrderLines';
import { PhoneRow } from '../card/PhoneRow';
import { callPhone } from './callPhone';
import { refundFactsOf } from './refundFacts';
import type { RefundReview } from './refundReview';
import type { ReviewPage } from './refundReviews';
import { useDecision } from './useDecision';

interface RefundCardProps {
  review: RefundReview;
  /** Leads to the page of a decision. */
  onDecide: (page: Exclude<ReviewPage['name'], 'detail'>) => void;
}

/** A refund request as a whole, and the four ways to decide it. */
export function RefundDetailPage({ onBack, ...card }: RefundCardProps & { onBack: () => void }) {
  const { isLoading } = useStore(card.review.detail.store);
  return (
    <TabPage title="退款详情" onBack={onBack}>
      {isLoading ? (
        <EmptyStateView loading loadingStyle="card" accessibilityLabel="退款详情加载中" />
      ) : (
        <ScrollView contentContainerStyle={styles.content}>
          <RefundCard {...card} />
        </ScrollView>
      )}
    </TabPage>
  );
}

function RefundCard({ review, onDecide }: RefundCardProps) {
  const { data: detail } = useStore(review.detail.store);
  const facts = refundFactsOf(review.request, detail);
  const { askedAt, scope, user, address, phone, goods, total, paid } = facts;
  return (
    <View style={styles.card}>
      <Group spoken={`退款时间 ${askedAt || '无'}${scope ? `。退款状态 ${scope}` : ''}`}>
        <OrderFact name="退款时间：" value={askedAt} />
        {scope && <OrderFact name="退款状态：" value={scope} />}
      </Group>
      <Group spoken={`用户 ${user || '无'}${address && `。地址 ${address}`}`}>
        <OrderFact name="用户：" value={user} />
        {address !== '' && <OrderFact name="地址：" value={address} />}
      </Group>
      <PhoneRow
        phone={phone}
        onCall={callPhone}
        caption="电话： "
        picture="Order_list_phone"
        color={COLORS.primary}
      />

      <View style={styles.rule} />
      <Group spoken={`申请退款商品。${goods || '无'}，金额 ￥${total}`}>
        <Text style={styles.heading}>申请退款商品</Text>
        <AmountLine name={goods} amount={total} />
      </Group>

      <View style={styles.rule} />
      <Group spoken={`退款总金额 ￥${total}${paid && `。用户实付 ￥${paid}`}`}>
        <AmountLine name="退款总金额" amount={total} />
        {paid !== '' && <AmountLine name="用户实付" amount={paid} />}
      </Group>

      <View style={styles.rule} />
      <Facts
        lines={[
          ['退款原因', facts.reason],
          ['退款说明', facts.explanation],
          ['订单号', facts.orderId],
          ['下单时间', facts.orderedAt],
        ]}
      />

      {detail ? (
        <Decisions review={review} onDecide={onDecide} canChangeGoods={facts.canChangeGoods} />
      ) : (
        <LoadFailure from={review.detail} />
      )}
      <Button
        label="联系同学"
        look="text"
        size="small"
        accessibilityLabel={`联系用户 ${phone}`}
        accessibilityHint="打开系统拨号"
        disabled={!phone}
        onPress={() => callPhone(phone)}
      />
      {detail && <HandOver review={review} />}
      <BalancedText
        accessibilityLabel="帮助：可点击修改退款条件自选退款商品；若退款原因属平台责任，可移交平台审核"
        style={styles.help}
      >
        帮助：您可点击"修改退款条件"，自选给用户退款的商品，若本单退款原因为平台导致，请点击"移交平台审核"
      </BalancedText>
    </View>
  );
}

function Decisions({
  review,
  onDecide,
  canChangeGoods,
}: RefundCardProps & { canChangeGoods: boolean }) {
  const isDeciding = useDecision(review) !== undefined;

  function reply(answer: 'agree' | 'reject') {
    review.setOpinion('');
    onDecide(answer);
  }

  const choice = { size: 'small', disabled: isDeciding, style: styles.choice } as const;
  return (
    <View style={styles.buttons}>
      {canChangeGoods && (
        <Button
          {...choice}
          label="修改退款条件"
          look="outlined"
          color={INK.secondary}
          accessibilityLabel="修改退款商品与金额条件"
          onPress={() => {
            review.changeGoods();
            onDecide('modify');
          }}
        />
      )}
      <Button
        {...choice}
        label="拒绝退款"
        look="outlined"
        color={INK.secondary}
        accessibilityLabel="拒绝用户退款申请"
        onPress={() => reply('reject')}
      />
      <Button
        {...choice}
        label="同意用户退款"
        accessibilityLabel="同意用户退款申请"
        onPress={() => reply('agree')}
      />
    </View>
  );
}

function HandOver({ review }: { review: RefundReview }) {
  const decision = useDecision(review);
  return (
    <Button
      label="移交平台审核"
      look="text"
      size="small"
      color={INK.secondary}
      accessibilityLabel="移交平台审核此退款单"
      accessibilityHint="确认后由平台处理本单退款"
      busy={decision === '4'}
      disabled={decision !== undefined}
      onPress={review.handToPlatform}
    />
  );
}

/** Lines that belong together and are spoken as one text. */
function Group({ spoken, children }: { spoken: string; children: ReactNode }) {
  return (
    <View accessible accessibilityLabel={spoken}>
      {children}
    </View>
  );
}

function Facts({ lines }: { lines: [name: string, value: string][] }) {
  return (
    <Group spoken={lines.map(([name, value]) => `${name} ${value || '无'}`).join('。')}>
      {lines.map(([name, value]) => (
        <OrderFact key={name} name={`${name}：`} value={value} />
      ))}
    </Group>
  );
}

function AmountLine({ name, amount }: { name: string; amount: string }) {
  return (
    <View style={styles.amountLine}>
      <Text style={styles.amountName}>{name}</Text>
      <Text style={styles.amount}>￥{amount}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  content: { padding: SPACE.m, paddingBottom: 90 },
  card: { ...CARD, padding: SPACE.l },
  rule: { height: 1, marginVertical: SPACE.m, backgroundColor: SHADE.line },
  heading: { marginBottom: SPACE.xs, color: INK.text, fontSize: TEXT.body, fontWeight: '600' },
  amountLine: { flexDirection: 'row', justifyContent: 'space-between', gap: SPACE.m },
  amountName: { flex: 1, color: INK.text, fontSize: TEXT.body, lineHeight: 25 },
  amount: { color: COLORS.primary, fontSize: TEXT.body, lineHeight: 25, fontWeight: '600' },
  // On a narrow phone the last one moves to a row of its own.
  buttons: { flexDirection: 'row', flexWrap: 'wrap', columnGap: SPACE.s, marginTop: SPACE.l },
  choice: { flexGrow: 1 },
  help: { color: INK.secondary, fontSize: 12, lineHeight: 18, textAlign: 'center' },
});
