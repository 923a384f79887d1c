import { StyleSheet } from 'react-native';
import { EmptyStateView } from './EmptyStateView';
import { imageSourceMap } from './images';
import { SPACE } from './palette';

/** What a list says while it has no rows. */
export interface EmptyListTexts {
  /** Spoken while the rows are on their way. */
  loadingLabel?: string;
  loadingStyle?: 'default' | 'card';
  title: string;
  subtitle: string;
  accessibilityLabel?: string;
}

interface EmptyListProps extends EmptyListTexts {
  isLoading?: boolean;
  /** Why the last load failed: nobody may take such a list for an empty one. */
  errorTitle?: string;
}

export function EmptyList({
  isLoading,
  errorTitle,
  loadingLabel,
  loadingStyle,
  ...nothing
}: EmptyListProps) {
  if (isLoading) {
    return <EmptyStateView loading loadingStyle={loadingStyle} accessibilityLabel={loadingLabel} />;
  }
  const texts = errorTitle ? { title: errorTitle, subtitle: '下拉刷新重试' } : nothing;
  return (
    <EmptyStateView {...texts} imageSource={imageSourceMap.empty_order_list} style={styles.place} />
  );
}

const styles = StyleSheet.create({
  place: { paddingHorizontal: SPACE.xxl },
});
