import { StyleSheet, Text } from 'react-native';
import { INK, TEXT } from '../../ui/palette';
import type { RefundReview } from './refundReview';

/** Stands below what the merchant gives back, where packing is asked back besides. */
export function PackingNote({ review }: { review: RefundReview }) {
  const packing = review.packingTotal();
  return packing && <Text style={styles.note}>{`另有餐盒费￥${packing}，以平台处理为准`}</Text>;
}

const styles = StyleSheet.create({
  note: { width: '100%', color: INK.secondary, fontSize: TEXT.small },
});
