import { StyleSheet, TextInput, type TextInputProps } from 'react-native';
import { useStore } from 'zustand';
import { INK, RADIUS, SPACE, TEXT } from '../../ui/palette';
import type { RefundReview } from './refundReview';

interface OpinionInputProps extends Pick<TextInputProps, 'accessibilityLabel' | 'style'> {
  review: RefundReview;
}

/** The merchant's words to the customer, which may stay empty. */
export function OpinionInput({ review, style, ...rest }: OpinionInputProps) {
  const opinion = useStore(review.store, (state) => state.opinion);
  return (
    <TextInput
      {...rest}
      accessibilityHint="最多200字，可不填"
      multiline
      maxLength={200}
      placeholder="请输入审批意见，最多200字（可不填）"
      placeholderTextColor={INK.placeholder}
      value={opinion}
      onChangeText={review.setOpinion}
      style={[styles.input, style]}
    />
  );
}

const styles = StyleSheet.create({
  input: {
    minHeight: 100,
    padding: SPACE.m,
    borderRadius: RADIUS.small,
    backgroundColor: '#F9F9F9',
    color: INK.text,
    fontSize: TEXT.body,
    lineHeight: 22,
    textAlignVertical: 'top',
  },
});
