import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import type { Load } from '../../records/load';
import { useBackKey } from '../../ui/androidHardwareBack';
import { FailedView } from '../../ui/FailedView';
import { ONBOARDING } from '../../ui/onboardingKit/onboardingPalette';
import { SPACE, TEXT } from '../../ui/palette';
import { SubPageView } from '../../ui/SubPageView';

interface FlowWaitingProps {
  title: string;
  /** Says what is being loaded. */
  text: string;
  from: Pick<Load<unknown>, 'store' | 'retry'>;
  onBack: () => unknown;
}

/** Stands in the place of a task's pages until it is known where they go on, or why it is not. */
export function FlowWaiting({ title, text, from, onBack }: FlowWaitingProps) {
  const { failure, goOn, isLoading } = useStore(from.store);
  useBackKey(onBack);
  return (
    <SubPageView title={title} onBack={onBack}>
      <View style={styles.middle}>
        {failure && !isLoading ? (
          <FailedView failure={failure} onRetry={from.retry} onGoOn={goOn} />
        ) : (
          <>
            <ActivityIndicator size="large" color={ONBOARDING.primary} />
            <Text style={styles.text}>{text}</Text>
          </>
        )}
      </View>
    </SubPageView>
  );
}

const styles = StyleSheet.create({
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: SPACE.m },
  text: { color: ONBOARDING.textSecondary, fontSize: TEXT.body },
});
