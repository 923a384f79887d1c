import { RefreshControl } from 'react-native';
import { COLORS } from '../palette';

interface PullToRefreshProps {
  /** False while a finger is busy with something else, as with dragging a row. */
  enabled?: boolean;
  refreshing: boolean;
  onRefresh: () => void;
}

/** The refresh control of a list: `refreshControl={<PullToRefresh … />}`. */
export function PullToRefresh(props: PullToRefreshProps) {
  // The list hands its own layout to its refresh control, so everything given is passed on.
  return <RefreshControl {...props} colors={[COLORS.primary]} tintColor={COLORS.primary} />;
}
