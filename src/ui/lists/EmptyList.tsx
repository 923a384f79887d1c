import type { ReactNode } from 'react';
import { type ImageSourcePropType, StyleSheet, View } from 'react-native';
import type { ApiFailure } from '../../net/answer';
import { EmptyStateView } from '../EmptyStateView';
import { FailedView } from '../FailedView';
import { imageSourceMap } from '../images';
import { SPACE } from '../palette';
import { useAnnounced } from '../useAnnounced';

/** What a list says while it has no rows. */
export interface EmptyListTexts {
  /** Spoken while the rows are on their way. */
  loadingLabel?: string;
  loadingStyle?: 'default' | 'card';
  title: string;
  subtitle: string;
  accessibilityLabel?: string;
  /** In place of the usual picture. */
  imageSource?: ImageSourcePropType;
  /** Heads the reason when a load failed; without it the reason is the title. */
  failedTitle?: string;
  /** What one can do about it, below the texts. */
  action?: ReactNode;
}

interface EmptyListProps extends EmptyListTexts {
  isLoading?: boolean;
  /** Why the last load failed: nobody may take such a list for an empty one. */
  failure?: ApiFailure;
  onRetry: () => unknown;
}

export function EmptyList({
  isLoading,
  failure,
  onRetry,
  loadingLabel,
  loadingStyle,
  failedTitle,
  action,
  ...nothing
}: EmptyListProps) {
  useAnnounced(isLoading || failure ? undefined : nothing.title);
  if (isLoading) {
    return <EmptyStateView loading loadingStyle={loadingStyle} accessibilityLabel={loadingLabel} />;
  }
  if (failure) {
    return (
      <FailedView {...failureTexts(failure, failedTitle)} failure={failure} onRetry={onRetry}>
        {action}
      </FailedView>
    );
  }
  return (
    <View style={styles.place}>
      <EmptyStateView
        imageSource={imageSourceMap.empty_order_list}
        {...nothing}
        style={action ? styles.aboveAction : undefined}
      />
      {action}
    </View>
  );
}

/** An expired login is no matter of trying again. */
function failureTexts({ kind, message }: ApiFailure, failedTitle?: string) {
  const reason = message.trim() || '加载失败';
  const title = failedTitle ?? reason;
  const hint = kind !== 'loginExpired' && '下拉刷新重试';
  return { title, subtitle: [title !== reason && reason, hint].filter(Boolean).join('\n') };
}

const styles = StyleSheet.create({
  place: { flex: 1, justifyContent: 'center', paddingHorizontal: SPACE.xxl },
  aboveAction: { flex: 0 },
});
