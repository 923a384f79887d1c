import { EmptyStateView } from './EmptyStateView';
import { TabPage } from './TabPage';

interface ComingPageProps {
  title: string;
  subtitle?: string;
  onBack: () => void;
}

/** Holds the place of a page that is still to come, with the way back out of it. */
export function ComingPage({ title, subtitle, onBack }: ComingPageProps) {
  return (
    <TabPage title={title} onBack={onBack}>
      <EmptyStateView title={`${title}即将开放`} subtitle={subtitle} />
    </TabPage>
  );
}
