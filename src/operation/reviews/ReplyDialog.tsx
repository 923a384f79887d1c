import { StyleSheet } from 'react-native';
import { useStore } from 'zustand';
import { DialogInput } from '../../ui/layers/DialogInput';
import { FormDialog } from '../../ui/layers/FormDialog';
import { SPACE } from '../../ui/palette';
import type { Review } from './review';
import type { Reviews } from './reviews';

interface ReplyDialogProps {
  model: Reviews;
  review: Review;
  onClose: () => void;
}

/** Answers one review. An answer that was begun is still there at the next opening. */
export function ReplyDialog({ model, review, onClose }: ReplyDialogProps) {
  const text = useStore(model.store, ({ drafts }) => drafts[review.id] ?? '');
  return (
    <FormDialog
      title="回复评价"
      okLabel="发送回复"
      onOk={() => model.reply(review)}
      onClose={onClose}
    >
      <DialogInput
        autoFocus
        multiline
        accessibilityLabel="回复内容"
        accessibilityHint="将展示给评价用户"
        placeholder="请输入回复内容"
        value={text}
        onChangeText={(typed) => model.write(review.id, typed)}
        style={styles.input}
      />
    </FormDialog>
  );
}

const styles = StyleSheet.create({
  input: { minHeight: 110, paddingVertical: SPACE.s, textAlignVertical: 'top' },
});
