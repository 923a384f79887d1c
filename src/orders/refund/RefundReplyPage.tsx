import { StyleSheet, Text, View } from 'react-native';
import { Button } from '../../ui/Button';
import { CARD, COLORS, INK, SHADE, SPACE, TEXT } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import { OpinionInput } from './OpinionInput';
import { PackingNote } from './PackingNote';
import { refundRequestName } from './refundRequest';
import type { RefundReview } from './refundReview';
import { useDecision } from './useDecision';

interface RefundReplyPageProps {
  review: RefundReview;
  answer: 'agree' | 'reject';
  onBack: () => void;
}

/** A plain yes or no to the refund, with a word to the customer. */
export function RefundReplyPage({ review, answer, onBack }: RefundReplyPageProps) {
  const decision = useDecision(review);
  const title = answer === 'agree' ? '同意退款' : '拒绝退款';
  return (
    <TabPage title={title} onBack={onBack}>
      <View style={styles.card}>
        <View accessible style={styles.subject}>
          <Text style={styles.name}>{refundRequestName(review.request)}</Text>
          {answer === 'agree' && (
            <Text style={styles.amount}>{`退款￥${review.refundTotal()}`}</Text>
          )}
          {answer === 'agree' && <PackingNote review={review} />}
        </View>
        <OpinionInput
          review={review}
          accessibilityLabel={`${title}审批意见`}
          style={styles.input}
        />
        <View style={styles.buttons}>
          <Button
            label="确认"
            look="text"
            color={LINK}
            accessibilityLabel={`确认${title}`}
            busy={decision === '1' || decision === '2'}
            disabled={decision !== undefined}
            onPress={() => review.sendReply(answer)}
            style={styles.button}
          />
          <View style={styles.split} />
          <Button label="取消" look="text" color={LINK} onPress={onBack} style={styles.button} />
        </View>
      </View>
    </TabPage>
  );
}

const LINK = '#007AFF';

const styles = StyleSheet.create({
  card: { ...CARD, margin: SPACE.m, paddingTop: SPACE.l },
  input: { minHeight: 130, marginHorizontal: SPACE.l },
  subject: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    gap: SPACE.s,
    marginBottom: SPACE.m,
    marginHorizontal: SPACE.l,
  },
  name: { color: INK.text, fontSize: TEXT.title, fontWeight: '600' },
  amount: { color: COLORS.primary, fontSize: TEXT.title, fontWeight: '700' },
  buttons: {
    flexDirection: 'row',
    marginTop: SPACE.l,
    borderTopWidth: 1,
    borderTopColor: SHADE.line,
  },
  button: { flex: 1 },
  split: { width: 1, backgroundColor: SHADE.line },
});
