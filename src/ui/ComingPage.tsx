import { useBackKey } from './androidHardwareBack';
import { EmptyStateView } from './EmptyStateView';
import { SubPageView } from './SubPageView';
import { useSubPageSignal } from './useSubPageSignal';

interface ComingPageProps {
  title: string;
  subtitle?: string;
  onBack: () => void;
  /** False while the page lies in a hidden tab, which leaves the back key alone. */
  isActive?: boolean;
  /** Hears true as the page opens and false as it closes. */
  onSubPageChange?: (open: boolean) => void;
}

/** Holds the place of a page that is still to come, with the way back out of it. */
export function ComingPage({
  title,
  subtitle,
  onBack,
  isActive = true,
  onSubPageChange,
}: ComingPageProps) {
  useSubPageSignal(true, onSubPageChange);
  useBackKey(onBack, isActive);

  return (
    <SubPageView title={title} onBack={onBack}>
      <EmptyStateView title={`${title}即将开放`} subtitle={subtitle} />
    </SubPageView>
  );
}
