import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { EmptyStateView } from './EmptyStateView';
import { imageSourceMap } from './images';
import { SPACE } from './palette';
import { RetryButton, type RetryButtonProps } from './RetryButton';
import { useAnnounced } from './useAnnounced';

interface FailedViewProps extends Omit<RetryButtonProps, 'label'> {
  /** What failed, or why: the service's own reason, unless told otherwise. */
  title?: string;
  subtitle?: string;
  /** What else one can do, below the button. */
  children?: ReactNode;
}

/** Stands in place of a page or a list that could not be loaded. */
export function FailedView({
  failure,
  title = failure?.message.trim() || '加载失败',
  subtitle,
  children,
  ...retry
}: FailedViewProps) {
  useAnnounced(title);
  return (
    <View style={styles.place}>
      <EmptyStateView
        imageSource={imageSourceMap.empty_order_list}
        title={title}
        subtitle={subtitle}
        style={styles.reason}
      />
      <RetryButton failure={failure} {...retry} />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  place: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: SPACE.xxl },
  reason: { flex: 0 },
});
