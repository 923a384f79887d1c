import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { Button } from '../../ui/Button';
import { SHADE, SPACE } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import { OpinionInput } from './OpinionInput';
import type { RefundReview } from './refundReview';
import { useDecision } from './useDecision';

/** A plain yes or no to the refund, with a word to the customer. */
export function RefundReplyPage({ review }: { review: RefundReview }) {
  const page = useStore(review.store, (state) => state.page);
  const decision = useDecision(review);
  const title = page === 'agree' ? '同意退款' : '拒绝退款';
  return (
    <TabPage title={title} onBack={review.backToDetail}>
      <View style={styles.content}>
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
            onPress={review.sendReply}
            style={styles.button}
          />
          <Button
            label="取消"
            look="text"
            color={LINK}
            onPress={review.backToDetail}
            style={styles.button}
          />
        </View>
      </View>
    </TabPage>
  );
}

const LINK = '#007AFF';

const styles = StyleSheet.create({
  content: { flex: 1, padding: SPACE.m, backgroundColor: SHADE.white },
  input: { minHeight: 130 },
  buttons: { flexDirection: 'row', marginTop: SPACE.l },
  button: { flex: 1 },
});
