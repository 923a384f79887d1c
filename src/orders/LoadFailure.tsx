import { EmptyStateView } from '../ui/EmptyStateView';
import { imageSourceMap } from '../ui/images';

/** Stands in a list that could not be loaded, so that nobody takes it for an empty one. */
export function LoadFailure({ reason }: { reason: string }) {
  return (
    <EmptyStateView
      imageSource={imageSourceMap.empty_order_list}
      title={reason}
      subtitle="下拉刷新重试"
    />
  );
}
