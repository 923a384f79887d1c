import { StyleSheet } from 'react-native';
import { useStore } from 'zustand';
import type { Load } from '../../records/load';
import { LoadFailure } from '../../ui/lists/ListFooter';
import { FlowButton, type FlowButtonProps } from '../../ui/onboardingKit/FlowButton';
import { DecProgress } from './DecField';
import { useIsSavingPage } from './saving';
import { SHOP_DECORATION } from './shopDecorationPalette';

type DecorationButtonProps = Pick<FlowButtonProps, 'title' | 'onPress' | 'disabled' | 'style'>;

/** Saves the page; meanwhile it says so and takes no press. */
export function DecorationPrimaryButton({
  title,
  loading = false,
  disabled = false,
  style,
  onPress,
}: DecorationButtonProps & { loading?: boolean }) {
  return (
    <FlowButton
      title={loading ? '保存中…' : title}
      disabled={disabled || loading}
      style={[styles.button, style]}
      onPress={onPress}
    />
  );
}

interface DecorationNextProps {
  /** What the platform knows of the shop: nothing is saved without it. */
  known: Pick<Load<unknown>, 'store' | 'retry'>;
  onPress: () => unknown;
}

/** Saves the page, and leads on. Above it one reads that the shop is being looked up, or why that failed. */
export function DecorationNext({ known, onPress }: DecorationNextProps) {
  const { data, isLoading } = useStore(known.store);
  const isSaving = useIsSavingPage();
  return (
    <>
      {isLoading ? <DecProgress text="加载店铺资料…" /> : <LoadFailure from={known} />}
      <DecorationPrimaryButton
        title="下一步"
        disabled={!data}
        loading={isSaving}
        onPress={onPress}
      />
    </>
  );
}

export function DecorationOutlineButton({ style, ...button }: DecorationButtonProps) {
  return <FlowButton {...button} variant="outline" style={[styles.button, style]} />;
}

const styles = StyleSheet.create({
  button: { height: 52, borderRadius: SHOP_DECORATION.radiusBtn },
});
