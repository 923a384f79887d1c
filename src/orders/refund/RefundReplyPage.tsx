import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { SHADE, SPACE } from '../../ui/palette';
import { SubPageView } from '../../ui/SubPageView';
import { OpinionInput } from './OpinionInput';
import { ReviewButton } from './ReviewButton';
import type { RefundReview } from './refundReview';

/** A plain yes or no to the refund, with a word to the customer. */
export function RefundReplyPage({ review }: { review: RefundReview }) {
  const { page, isDeciding } = useStore(review.store);
  const title = page === 'agree' ? '同意退款' : '拒绝退款';
  return (
    <SubPageView title={title} onBack={review.goBack}>
      <View style={styles.content}>
        <OpinionInput
          review={review}
          accessibilityLabel={`${title}审批意见`}
          style={styles.input}
        />
        <View style={styles.buttons}>
          <ReviewButton
            title="确认"
            look="text"
            accessibilityLabel={`确认${title}`}
            disabled={isDeciding}
            onPress={review.sendReply}
          />
          <ReviewButton title="取消" look="text" onPress={review.goBack} />
        </View>
      </View>
    </SubPageView>
  );
}

const styles = StyleSheet.create({
  content: { flex: 1, padding: SPACE.m, backgroundColor: SHADE.white },
  input: { minHeight: 130 },
  buttons: { flexDirection: 'row', marginTop: SPACE.l },
});
