import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { Button } from '../../ui/Button';
import { showTip } from '../../ui/dialogs';
import { FormScrollView } from '../../ui/forms/FormScrollView';
import { COLORS, INK, SPACE, TEXT, TOUCH } from '../../ui/palette';
import { SectionCard } from '../../ui/SectionCard';
import { StepButton } from '../../ui/StepButton';
import { TabPage } from '../../ui/TabPage';
import { TextLink } from '../../ui/TextLink';
import { OpinionInput } from './OpinionInput';
import { PackingNote } from './PackingNote';
import type { RefundGoodsLine } from './refundGoods';
import { chosenAmount, type RefundReview } from './refundReview';
import { useDecision } from './useDecision';

const GOODS_HELP = `您看到的是此笔订单中用户申请退款的商品明细。
您可以通过增减按钮来调整给用户退款的商品数量。数量为0，则不退此商品；退款数量最大不超过用户申请的退款数量。`;

const AMOUNT_HELP = `此处的退款金额仅表示从您的营业额中扣除的结算金额。可能与学生实际收到的退款金额不等。
此处金额将根据您选择的退款商品自动计算`;

/** The merchant gives back a part of what was asked for. */
export function RefundModifyPage({ review, onBack }: { review: RefundReview; onBack: () => void }) {
  const { lines } = useStore(review.store);
  const decision = useDecision(review);
  const amount = chosenAmount(lines);
  return (
    <TabPage title="修改退款条件" onBack={onBack}>
      <FormScrollView isSaving={decision !== undefined} contentContainerStyle={styles.content}>
        <Card
          title="退款商品"
          help={GOODS_HELP}
          helpLabel="退款商品调整说明"
          helpHint="查看如何增减退款数量"
        >
          {lines.map((line, index) => (
            <GoodsRow
              // biome-ignore lint/suspicious/noArrayIndexKey: lines may share an id and never move
              key={index}
              line={line}
              most={review.mostToRefund(line)}
              onChange={(number) => review.setNumber(line, number)}
            />
          ))}
        </Card>
        <Card title="退款金额" help={AMOUNT_HELP} helpLabel="退款金额计算说明">
          <View
            accessible
            accessibilityLabel={`您将退款给用户，合计 ${amount} 元`}
            accessibilityLiveRegion="polite"
            style={styles.row}
          >
            <Text style={styles.name}>您将退款给用户</Text>
            <Text style={styles.amount}>￥{amount}</Text>
          </View>
          <PackingNote review={review} />
        </Card>
        <Card title="审批意见">
          <OpinionInput review={review} accessibilityLabel="修改退款条件审批意见" />
        </Card>
        <View style={styles.buttons}>
          <Button
            label="确认退款"
            accessibilityLabel="确认按修改条件退款"
            busy={decision === '3'}
            disabled={decision !== undefined}
            onPress={review.refundChosenGoods}
            style={styles.button}
          />
          <Button
            label="取消"
            look="outlined"
            color={INK.secondary}
            onPress={onBack}
            style={styles.button}
          />
        </View>
      </FormScrollView>
    </TabPage>
  );
}

interface CardProps {
  title: string;
  help?: string;
  helpLabel?: string;
  helpHint?: string;
  children: ReactNode;
}

function Card({ title, help, helpLabel, helpHint, children }: CardProps) {
  return (
    <SectionCard
      title={title}
      aside={
        help && (
          <TextLink
            label="查看帮助"
            accessibilityLabel={helpLabel}
            accessibilityHint={helpHint}
            onPress={() => showTip('提示', help)}
          />
        )
      }
    >
      {children}
    </SectionCard>
  );
}

interface GoodsRowProps {
  line: RefundGoodsLine;
  most: number;
  onChange: (number: number) => void;
}

function GoodsRow({ line: { title, number }, most, onChange }: GoodsRowProps) {
  return (
    <View style={[styles.row, styles.goods]}>
      <Text style={styles.name}>{title}</Text>
      <StepButton
        sign="-"
        label={`${title || '商品'} 减少退款数量`}
        disabled={number <= 0}
        onPress={() => onChange(number - 1)}
      />
      <Text style={styles.number}>{number}</Text>
      <StepButton
        sign="+"
        label={`${title || '商品'} 增加退款数量`}
        disabled={number >= most}
        onPress={() => onChange(number + 1)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  content: { padding: SPACE.m, paddingBottom: 120, gap: SPACE.m },
  row: { minHeight: TOUCH, flexDirection: 'row', alignItems: 'center' },
  /** The face of the last button ends where the card's other lines do. */
  goods: { marginRight: -6 },
  name: { flex: 1, color: INK.text, fontSize: TEXT.body },
  number: {
    minWidth: 28,
    color: INK.text,
    fontSize: TEXT.title,
    fontWeight: '600',
    textAlign: 'center',
  },
  amount: { color: COLORS.primary, fontSize: TEXT.title, fontWeight: '600' },
  buttons: { flexDirection: 'row', gap: SPACE.m },
  button: { flex: 1 },
});
